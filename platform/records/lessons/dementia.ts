/*
 * Holds the texts of four dementia lessons as HTML strings, by step id. Each template mixes markup
 * written by hand, such as headings and tables, with the results of the helpers in html.ts. Those
 * calls run while the module loads, so the address of the image host is fixed in the strings from
 * then on. The helpers insert their texts without escaping them. That is what lets a link or other
 * markup stand inside a text, but it also means that a literal < or & has to be written as an
 * entity.
 */
import { list, pageLink, paragraphs, picture, quotation, strip } from '../html.ts'
import { pictures } from '../pictures.ts'

/**
 * Step 1505 has no text here: it is an exam, with its question in exams.ts, so a lookup with that
 * id gives undefined in spite of the string type. The strip in 1503 has a fixed width of 53rem,
 * 848 pixels at 16 pixels per rem. Its three pictures of 272 take 816, which leaves room for the
 * spaces between them; a fourth would need 1088 and wrap. Texts in single quotes use the curly
 * apostrophe, as a straight one would end the string.
 */
export const dementia: Record<number, string> = {
  1501: `
    ${picture(pictures.dementia, 'An armchair at a window, and a cat')}
    ${paragraphs(
      'Every day at five, Mrs. Aerts puts on her coat. She is eighty-eight, and her mother is waiting with supper.',
      'We told her the truth. “Your mother died forty years ago.” She heard it for the first time, every evening.',
    )}
    <h2>What she was looking for</h2>
    ${paragraphs(
      'Lucas asked another question: “What does your mother cook?” Dumplings. They talked about dumplings until the soup came.',
      'She was not looking for a person. She was looking for what that person stood for: somebody who waits for you when it gets dark.',
    )}
    <h2>Try this</h2>
    ${list(
      'Answer the feeling, not the fact: “You miss her.”',
      'Ask about the past. There she knows her way.',
      'Put the lights on at four. The hour before dark is the hardest.',
    )}`,

  1502: `
    ${paragraphs(
      'Mr. Baeten had driven a lorry for forty years. In the evening he packed: two shirts, the remote control, half a loaf. Then he stood at the door, and the door was locked.',
    )}
    <table>
      <tr><th>What we tried</th><th>What happened</th></tr>
      <tr><td>Unpacking with him</td><td>He packed again, faster</td></tr>
      <tr><td>A notice: “You live here”</td><td>He corrected the spelling</td></tr>
      <tr><td>Asking where he was going</td><td>“Lyon. Three hours’ sleep first.”</td></tr>
      <tr><td>“Then I’ll wake you at four.”</td><td>He slept until eight</td></tr>
    </table>
    ${paragraphs('Restlessness is a sentence that has lost its words. Before you calm somebody, find out what they are saying.')}`,

  1503: `
    ${paragraphs('Being undressed by a stranger, in a cold room, with water coming from above: you would call for help as well.')}
    ${strip(
      [pictures.dementia, 'An armchair at a window, and a cat'],
      [pictures.academy, 'The house of the academy'],
      [pictures.lastPhase, 'A bench by the water at dusk'],
    )}
    <h2>A calm morning, in this order</h2>
    ${list(
      'Warm the room, then the towel, then your hands.',
      'Say what you do before you do it, in five words.',
      'Give them the flannel. Whoever washes is not being washed.',
      'Hum. Ingrid swears by waltzes: nobody can be angry in three-four time.',
    )}
    ${quotation('First hum, then help.', 'Ingrid, dementia coach')}
    <p>No time for it? A calm wash takes nine minutes. One with a struggle takes twenty, and two of you.</p>`,

  1504: `
    ${paragraphs(
      '“She doesn’t know me any more.” The daughter says it in the corridor, with her coat on, looking at the exit sign.',
      'You need not make it better. You cannot. But there are things that help, and things that only sound like it.',
    )}
    <table>
      <tr><th>Rather not</th><th>Rather</th></tr>
      <tr><td>“She had a good day.”</td><td>“She laughed when Lucas dropped the tray.”</td></tr>
      <tr><td>“That’s the illness.”</td><td>“That must hurt.”</td></tr>
      <tr><td>“You should come more often.”</td><td>“She eats better when you are here.”</td></tr>
    </table>
    <expand-text>${paragraphs(
      'Give families something to do with their hands: a brush, a photo album, a bag of beans to shell. Silence is easier over a bowl.',
      'And tell them when nothing needs to be done. Some come every day for years, and nobody ever told them that they may stay at home on a Sunday.',
    )}</expand-text>
    <p>Was it a hard talk for you, too? ${pageLink('wiki', 'You need not carry it home')}.</p>`,
}
