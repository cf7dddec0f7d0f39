/*
 * Builds the HTML of two lessons when the module loads and keeps it under numeric keys. Helpers
 * from html.ts produce the picture, lists, quotation and link, while headings and the uim-alert
 * element stand as plain markup between them. Text handed to the helpers can carry tags of its
 * own, such as the strong element in each of the five questions.
 */
import { list, numbered, pageLink, paragraphs, picture, quotation } from '../html.ts'
import { pictures } from '../pictures.ts'

/**
 * A lookup with a key other than 1801 or 1802 gives undefined although the type says string. The
 * link in 1802 names its target by path, so renaming the page at wiki/handover means changing that
 * path here too.
 */
export const medication: Record<number, string> = {
  1801: `
    ${picture(pictures.medication, 'The trolley of a medication round')}
    ${paragraphs(
      'We walked along with a morning round and counted. Twenty-six residents, ninety minutes, eleven interruptions: four bells, three colleagues, two relatives, the telephone, and a cat.',
      'After the ninth, a heart tablet lay in the wrong cup. Nobody had been careless. Somebody had been asked where the coffee was.',
    )}
    <h2>What helps</h2>
    ${list(
      'One colleague takes the bells while you do the round. Then you swap.',
      'Interrupted? Put the cup back, and begin this resident again.',
      'The yellow vest says what you would rather not say: not now.',
    )}`,

  1802: `
    ${paragraphs('Five questions, for every cup. They take four seconds. You will find them silly for a week, and then you will no longer notice them.')}
    ${numbered(
      'The right <strong>resident</strong>? Ask for the name, do not offer it.',
      'The right <strong>medicine</strong>? Read the box, not the colour.',
      'The right <strong>dose</strong>? Half a tablet looks like a whole one that broke.',
      'The right <strong>time</strong>? Before a meal is not “around noon”.',
      'The right <strong>way</strong>? Some tablets must never be crushed.',
    )}
    <uim-alert>
      <h2>It almost went wrong?</h2>
      <p>Then you have found a weak spot for all of us. Report it today, in three lines. Nobody asks who it was.</p>
    </uim-alert>
    ${quotation('The report that I was ashamed of is now the reason for the yellow vest.', 'Noor, geriatric ward')}
    <p>In a hurry? ${pageLink('wiki/handover', 'How to hand over what is not finished')}.</p>`,
}
