/**
 * Measures the built app in the scenes of `bench/scenes.ts`: `npm run bench`, or one of them with
 * `npm run bench -- <name>`. It reports and judges nothing: look at it before and after a change.
 */
import type { Figure, Scene } from './bench/scene.ts'
import { scenes } from './bench/scenes.ts'
import { openStudio } from './bench/studio.ts'

const runs = 9

const chosen = process.argv.slice(2)
const unknown = chosen.find((name) => !Object.hasOwn(scenes, name))
if (unknown) {
  console.error(`No scene is named "${unknown}". There are: ${Object.keys(scenes).join(', ')}`)
  process.exit(1)
}

const studio = await openStudio()
try {
  console.log(`Medians of ${runs} runs, with the lowest and the highest.`)
  for (const name of chosen.length > 0 ? chosen : Object.keys(scenes)) {
    const scene = scenes[name]!
    console.log(`\n${name}: ${describe(scene)}`)
    const results: Record<string, Figure>[] = []
    for (let run = 0; run < runs; run++) results.push(await studio.run(scene))
    for (const label of Object.keys(results[0]!)) {
      console.log(`  ${label.padEnd(32)}${summarize(results.map((result) => result[label]!))}`)
    }
  }
} finally {
  await studio.close()
}

function describe({ about, slowdown, latency }: Scene) {
  const speed = slowdown > 1 ? `processor slowed down ${slowdown} times` : 'at full speed'
  return `${about}; ${speed}${latency ? `, ${latency} ms on every answer` : ''}`
}

function summarize(figures: Figure[]) {
  const { unit, decimals } = figures[0]!
  const sorted = figures.map(({ value }) => value).sort((a, b) => a - b)
  const at = (index: number) => sorted.at(index)!.toFixed(decimals)
  return `${at(Math.floor(runs / 2)).padStart(7)} ${unit.padEnd(6)} (${at(0)} to ${at(-1)})`
}
