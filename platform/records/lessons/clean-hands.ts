/*
 * Holds the texts of two lessons on washing hands as HTML strings, by the id of the lesson. The
 * helpers from html.ts return plain strings, so each lesson is put together once, when the module
 * loads.
 */
import { numbered, paragraphs, picture, quotation } from '../html.ts'
import { pictures } from '../pictures.ts'

/**
 * The line breaks and indentation of the templates stay in the strings, but HTML treats them as
 * ordinary white space. Lesson 2402 announces five moments, so its numbered list must keep five
 * items.
 */
export const cleanHands: Record<number, string> = {
  2401: `
    ${picture(pictures.cleanHands, 'A washbasin, soap and a clean towel')}
    ${paragraphs(
      'We rubbed a cream into our hands that only a blue lamp can see, washed them as always, and held them under the lamp. The palms were dark. The thumbs shone like two small moons.',
    )}
    ${quotation('Thirty years on the ward, and I had never washed my thumbs.', 'Ingrid')}
    ${paragraphs('Borrow the lamp at the desk. Nobody forgets what they have seen with it.')}`,

  2402: `
    ${paragraphs('You cannot wash your hands all day. You need not: five moments count.')}
    ${numbered(
      'Before you touch a resident.',
      'Before anything that must stay clean: a wound, a drip, a tablet.',
      'After anything that was wet.',
      'After you have touched a resident.',
      'After you have touched their things, even if you only moved the glasses.',
    )}
    ${paragraphs('Twenty seconds each. That is “Happy birthday”, twice, or one verse of whatever Lucas is humming.')}`,
}
