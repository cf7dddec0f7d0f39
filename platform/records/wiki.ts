import { desk, list, pageLink, paragraphs, picture } from './html.ts'
import { pictures } from './pictures.ts'

/**
 * The pages of the demo hub's wiki, in which members look things up during a shift: title and content, by
 * path.
 */
export const wiki: Record<string, [title: string, content: string]> = {
  wiki: [
    'What we look up',
    `<cavora-wiki-page>
      <content-after>${paragraphs(
        'Written by colleagues, read between two bells. If you know better, tell the desk: ' + desk,
      )}</content-after>
    </cavora-wiki-page>
    <h2>For your shift</h2>
    ${list(
      pageLink('wiki/night-shift', 'Alone on the night shift'),
      pageLink('wiki/handover', 'A handover in five sentences'),
    )}
    <h2>For yourself</h2>
    <expand-text>${paragraphs(
      'Some days stay with you after you have hung up your badge. That is no weakness, and you need not carry it home.',
      'Your team has somebody who listens; their name hangs in the staff room. Outside your home, the doctor for staff sees you within a week, and nobody at work is told.',
      'If a resident has died in your arms tonight: sit down, drink something warm, call somebody. The report can wait until you can hold a pen.',
    )}</expand-text>`,
  ],

  'wiki/night-shift': [
    'Alone on the night shift',
    `${picture(pictures.lastPhase, 'A bench by the water at dusk')}
    ${paragraphs(
      'One of you, thirty of them, and a bell that always rings in the other corridor. This is what helps colleagues who have done it for twenty years.',
    )}
    <h2>Before midnight</h2>
    ${list(
      'Walk the corridor once without doing anything. You hear more than you see.',
      'Lay out what you need at three. At three you will not think of it.',
      'Who was restless last night? Sit with them first, for five minutes. It saves you thirty.',
    )}
    <h2>When to call whom</h2>
    <table>
      <tr><th>What you see</th><th>Whom you call</th><th>How long you wait</th></tr>
      <tr><td>No breath, no answer</td><td>112, then the doctor on duty</td><td>Not a second</td></tr>
      <tr><td>A fall, and pain when moving</td><td>The doctor on duty</td><td>Ten minutes</td></tr>
      <tr><td>A fall without pain</td><td>The day team, at handover</td><td>Until the morning</td></tr>
      <tr><td>You are not sure</td><td>The doctor on duty</td><td>Not a second</td></tr>
    </table>
    <p>Nobody has ever been blamed for a call too many.</p>
    <p>More on falls: <a href="https://www.example.org/falls" target="_blank">the guideline</a> and
    ${pageLink('wiki/handover', 'what to tell the day team')}.</p>`,
  ],

  'wiki/handover': [
    'A handover in five sentences',
    `${paragraphs('The day team has ten minutes and forty questions. Give them five sentences for each resident who needs one.')}
    <ol>
      <li><strong>Who</strong> is it about?</li>
      <li><strong>What</strong> has changed since yesterday?</li>
      <li><strong>What</strong> have you done about it?</li>
      <li><strong>How</strong> is it now?</li>
      <li><strong>What</strong> do you expect of the day team?</li>
    </ol>
    <p>“Mrs. Peeters slept badly. She held her hip when I turned her. I gave her the paracetamol of
    ten o’clock. She sleeps now. Please let the doctor look at it.” That is all.</p>`,
  ],
}
