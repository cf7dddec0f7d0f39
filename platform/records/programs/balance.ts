/*
 * Builds one care programme out of a list of drafts, which project links in list order and gives
 * ids such as "balance::sleep". Answers are collected under the keys of the chains, and later
 * chains read them: hasPain picks the next question, score adds up the numbers and result shows
 * the sum. Several chains state a rule twice, as an expression for the app and as a function for
 * the platform, so both have to change together. A renamed key must also change in those
 * expressions, in scoreOf and in the logs of earlier answers.
 */
import { pictures } from '../pictures.ts'
import { balanceInDutch } from './balance.dutch.ts'
import { choices, points, project, type Values } from './project.ts'

/**
 * The order sets the score: the labels get 0, 1 and 2, and scoreOf multiplies that by 10, so
 * "Nearly every day" adds 20. Both rows of the mood question share this list.
 */
const howOften = points('Never', 'On some days', 'Nearly every day')
const moments = choices({ morning: 'Morning', afternoon: 'Afternoon', evening: 'Evening' })

/**
 * Repeats the sentence of the score chain in code. The default for pain matches "|| 0" there,
 * because people without pain skip that question. With base 10, sleep 1, tense 2, tired 0 and pain
 * 60, the result is 10 + 10 * 3 + 15 = 55. The other four values have no default, so a missing one
 * makes the score NaN.
 */
const scoreOf = ({ base, sleep, tense, tired, pain = 0 }: Values) =>
  Number(base) + 10 * (Number(sleep) + Number(tense) + Number(tired)) + Number(pain) / 4

/** A long care programme that contains every type of chain (question, text or score). */
// prettier-ignore
export const balance = project(
  {
    slug: 'balance',
    title: 'Your week in balance',
    description: 'Sleep, body and mind after a week of caring for others. It takes about ten minutes.',
    icon: pictures.balance,
    progressBarEnabled: true,
    availableLanguages: ['en', 'nl'],
    dutch: balanceInDutch,
    history: { hours: [6.5, 7, 8], score: [38, 44] },
    reference: { colleagues: { score: [31] } },
    formatted: { history: { hours: ['6.5', '7', '8'], score: ['38', '44'] }, reference: { colleagues: { score: ['31'] } } },
  },
  [
    { key: 'welcome', type: 'start', title: 'How was your week?', description: '<p>There are no wrong answers. You can <strong>stop at any time</strong> and go on later.</p>', copyright: '© Ravelinde Care, occupational health' },
    { key: 'name', type: 'text', subType: 'SIMPLE', labelText: 'What may we call you?' },
    { key: 'base', type: 'hidden', value: '2 * 5', compute: () => 10 },
    { key: 'sleep', type: 'radio', labelText: 'How did you sleep, {name}?', values: points('Well', 'Restlessly', 'Hardly at all') },
    { key: 'hours', type: 'number', labelText: 'How many hours a night?', description: 'Last time you said {history.hours.last}.', decimals: 1, slider: true, validation: { minValue: 0, maxValue: 14 } },
    { key: 'complaints', type: 'checkbox', labelText: 'What has troubled you?', values: choices({ pain: 'Pain', dizzy: 'Dizziness', appetite: 'Little appetite' }), allAbove: true, noneAbove: true },
    {
      key: 'hasPain',
      type: 'conditional',
      options: [{ value: "{complaints}.indexOf('pain') > -1", toId: 'pain' }, { value: '', toId: 'helped' }],
      // Mirrors the expressions in options, but returns the bare key, while project adds the slug
      // to each toId there. With ['pain', 'dizzy'] the next chain is pain, whose own toId jumps to
      // mood and so passes over helped. With ['dizzy'] it is helped, which leads on to mood by its
      // place in the list. The complaints must have been answered by then, as includes needs an
      // array.
      branch: ({ complaints }) => ((complaints as string[]).includes('pain') ? 'pain' : 'helped'),
    },
    { key: 'pain', type: 'eqvas', toId: 'mood', labelText: 'How bad was the pain at its worst?', validation: { minValue: 0, maxValue: 100, minDescription: 'No pain', maxDescription: 'The worst pain you can imagine', selectedDescription: 'Your pain' } },
    { key: 'helped', type: 'openText', labelText: 'What has helped you through the week?', validation: { minLength: 5, maxLength: 300 } },
    {
      key: 'mood',
      type: 'matrix-radio',
      labelText: 'How often did you feel like this?',
      rows: [
        { key: 'tense', type: 'radio', labelText: 'Tense', values: howOften },
        { key: 'tired', type: 'radio', labelText: 'Worn out', values: howOften },
      ],
    },
    { key: 'score', type: 'arithmetic', sentence: '{base} + 10 * ({sleep} + {tense} + {tired}) + ({pain} || 0) / 4', compute: scoreOf },
    {
      key: 'result',
      type: 'output',
      allowCopy: true,
      message: "<p>Your load is <strong>{score}</strong>, {name}: {{ {score} > {history.score.last} ? 'more' : 'no more' }} than last time.</p><p>Your colleagues have {reference.colleagues.score.last}. You slept: {sleep}.</p>",
      // Needs the score chain to come earlier in the list, since it reads the computed value under
      // that key. A score of 55 gives "Your load is 55", with the number in bold.
      compute: (values) => `<p>Your load is <strong>${values.score}</strong>.</p>`,
    },
    { key: 'tellTeam', type: 'callback' },
    { key: 'planNext', type: 'pulsaro-callback' },
    {
      key: 'reach',
      type: 'matrix-checkbox',
      labelText: 'When can our nurse reach you?',
      rows: [
        { key: 'weekdays', type: 'checkbox', labelText: 'On weekdays', values: moments },
        { key: 'weekend', type: 'checkbox', labelText: 'At the weekend', values: moments, validation: { maxValue: 2 } },
      ],
    },
    { key: 'askProfile', type: 'profile-request' },
    { key: 'hasProfile', type: 'profile-callback' },
    { key: 'phone', type: 'text', subType: 'PHONE', labelText: 'On which number?' },
    { key: 'email', type: 'text', subType: 'EMAIL', labelText: 'Where may we send the report?' },
    { key: 'dayOff', type: 'date', dateType: 'DATE', labelText: 'When was your last day off?' },
    { key: 'nextShift', type: 'date', dateType: 'DATE_TIME', labelText: 'When does your next shift begin?' },
    { key: 'bedtime', type: 'date', dateType: 'TIME', labelText: 'At what time do you go to bed?' },
    { key: 'roster', type: 'media', labelText: 'Show us your roster', validation: { type: 'image' } },
    { key: 'voice', type: 'media', labelText: 'Tell us in your own words how you are', validation: { type: 'audio' } },
    { key: 'share', type: 'policy', description: '<p>May your occupational doctor read these answers?</p>', optionAgree: 'Yes', optionDisagree: 'No', labelButtonConfirm: 'Send my answers' },
  ],
)
