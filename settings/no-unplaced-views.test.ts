import { build } from 'vite'
import { expect, it } from 'vitest'

it('stops a build that holds an unplaced view', async () => {
  const input = 'app/unplaced/fixture/sample.unplaced.vue'
  const building = build({
    mode: 'demo',
    logLevel: 'silent',
    build: { write: false, rolldownOptions: { input } },
  })
  await expect(building).rejects.toThrow('belongs in no build')
})
