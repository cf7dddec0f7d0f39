/**
 * Measures the speed and memory of the built app in the scenarios of `bench/scenes.ts`. `npm run bench` runs
 * all of them, `npm run bench -- <name>` runs one, and `--runs 9` makes the results more exact. The script
 * only reports figures, and has no limits that can fail: compare the figures before and after a change.
 */
import { parseArgs } from 'node:util'
import type { Figure, Scene } from './bench/scene.ts'
import { scenes } from './bench/scenes.ts'
import { startBenchmark } from './bench/benchmark.ts'

const usualRuns = 3

const { positionals: chosen, values: asked } = parseArgs({
  allowPositionals: true,
  options: { runs: { type: 'string' } },
})
const unknown = chosen.find((name) => !Object.hasOwn(scenes, name))
if (unknown) {
  console.error(`No scene is named "${unknown}". There are: ${Object.keys(scenes).join(', ')}`)
  process.exit(1)
}

const benchmark = await startBenchmark()
try {
  console.log('Of several runs the median, with the lowest and the highest.')
  for (const name of chosen.length > 0 ? chosen : Object.keys(scenes)) {
    const scene = scenes[name]!
    console.log(`\n${name}: ${describe(scene)}`)
    await report(scene).catch((failure: Error) => {
      console.error(`  Failed. ${failure.message}`)
      process.exitCode = 1
    })
  }
} finally {
  await benchmark.close()
}

async function report(scene: Scene) {
  const runs = Number(asked.runs) || (scene.runs ?? usualRuns)
  const results: Record<string, Figure>[] = []
  for (let run = 0; run < runs; run++) results.push(await benchmark.run(scene))
  for (const label of Object.keys(results[0]!)) {
    console.log(`  ${label.padEnd(40)}${summarize(results.map((result) => result[label]!))}`)
  }
}

function describe({ about, slowdown, latency }: Scene) {
  const speed = slowdown > 1 ? `processor slowed down ${slowdown} times` : 'at full speed'
  return `${about}; ${speed}${latency ? `, ${latency} ms on every answer` : ''}`
}

function summarize(figures: Figure[]) {
  const { unit, decimals } = figures[0]!
  const sorted = figures.map(({ value }) => value).sort((a, b) => a - b)
  const at = (index: number) => sorted.at(index)!.toFixed(decimals)
  const median = at(Math.floor(sorted.length / 2)).padStart(7)
  if (sorted.length === 1) return `${median} ${unit}`
  return `${median} ${unit.padEnd(6)} (${at(0)} to ${at(-1)})`
}
