import { vi } from 'vitest'
import { row } from '@/_core/ui/unplaced-row.testing'
import ScoreBadges from './score.home.badges.mobile.unplaced.vue'
import ScoreBenefits from './score.home.benefits.mobile.unplaced.vue'
import ScoreInstructions from './score.home.instructions.mobile.unplaced.vue'
import ScoreHome from './score.home.mobile.unplaced.vue'
import ScorePoints from './score.home.points.mobile.unplaced.vue'

const load = vi.fn()
const goal = { label: 'Night owl', score: { progress: 40, has: 2, total: 5 } }
const slots = {
  contact: ({ isSmall }: { isSmall: boolean }) => (isSmall ? 'Small card' : 'Large card'),
}

export default [
  row(ScoreHome, {
    inputs: {},
    shows: ['Pontos', 'Sobre o Programa'],
    control: { name: 'Beneficios', leadsTo: 'app.score.home.benefits' },
  }),
  row(ScorePoints, {
    inputs: { vm: { load, items: [{ points: -5, action: 'Exam', label: 'Too late' }] } },
    slots,
    shows: ['-5', 'Too late', 'Large card', 'Refresh'],
  }),
  row(ScoreBadges, {
    inputs: { vm: { load, items: [{ ...goal, icon: 'fa fa-star' }] } },
    shows: ['Night owl', '2/5'],
  }),
  row(ScoreBenefits, {
    inputs: { vm: { load, items: [{ ...goal, type: 'DISCOUNT', benefit: '10%' }] } },
    slots,
    shows: ['10%', '2/5', 'Small card'],
  }),
  row(ScoreInstructions, { inputs: { vm: { load } }, shows: ['Gamefication'] }),
]
