/*
 * Maps numeric keys to the HTML of three lessons, as strings built once when the module loads.
 * Each entry joins the output of the helpers from html.ts in a template literal, and the order of
 * the calls is the order in the lesson. Entry 2102 writes its table as plain markup around one
 * helper call.
 */
import { list, paragraphs, picture, quotation } from '../html.ts'
import { pictures } from '../pictures.ts'

/**
 * The type promises a string for every number, but a key other than 2101 to 2103 yields undefined,
 * so code that looks up a lesson here has to handle that itself.
 */
export const lastPhase: Record<number, string> = {
  2101: `
    ${picture(pictures.lastPhase, 'A bench by the water at dusk')}
    ${paragraphs(
      'We have learnt to solve things. A wound, a fever, an empty fridge. And then there is a room in which nothing can be solved any more.',
      'Sit down. Whoever stands is about to leave. Whoever sits has time, even if it is only four minutes.',
    )}
    ${quotation('She asked me whether she was dying. I asked what she thought. We talked about her garden for an hour.', 'Ingrid')}`,

  2102: `
    ${paragraphs('Nobody can tell the day. But the body tells that it is near, and it helps families to hear it from you before they see it.')}
    <table>
      <tr><th>What you may see</th><th>What you can do</th></tr>
      <tr><td>Hardly eats or drinks</td><td>Moisten the lips, with whatever they liked. Wine counts.</td></tr>
      <tr><td>Sleeps nearly all day</td><td>Go on talking to them</td></tr>
      <tr><td>Breath with long pauses</td><td>Count them with the family, so that nobody is frightened</td></tr>
      <tr><td>Cold hands and feet</td><td>A blanket, no hot water bottle</td></tr>
      <tr><td>A face that tightens</td><td>That is pain. Call the doctor now.</td></tr>
    </table>`,

  2103: `
    ${paragraphs('The room has been aired, and at two there is a new name on the door. In between, take ten minutes for yourselves.')}
    ${list(
      'Light the candle in the staff room. Everybody knows what it means.',
      'Each of you says one thing that you will remember. Funny ones first.',
      'Ask who goes home alone tonight.',
    )}`,
}
