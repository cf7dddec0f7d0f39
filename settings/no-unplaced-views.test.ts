import { build } from 'vite'
import { expect, it } from 'vitest'

it('a build fails if it contains a view that no screen uses', async () => {
  const input = 'app/unplaced/fixture/sample.unplaced.vue'
  const building = build({
    mode: 'demo',
    logLevel: 'silent',
    build: { write: false, rolldownOptions: { input } },
  })
  await expect(building).rejects.toThrow('belongs in no build')
})
