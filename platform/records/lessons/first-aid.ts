/*
 * Holds the texts of the first-aid lessons as HTML strings, by step id, put together from
 * handwritten markup and the helpers of html.ts when the module loads. The steps belong with the
 * exams in exams.ts: 1207 and 1209 are exams and have no text here, while 1208 is the lesson on
 * choking that a score of at least 6 in exam 1207 unlocks. The film in lesson 1204 is named by the
 * constant from files.ts, which also creates its file record, so the lesson and the record cannot
 * drift apart when the id changes.
 */
import { heartRhythmVideo } from '../files.ts'
import { list, numbered, pageLink, paragraphs, picture, quotation, video } from '../html.ts'
import { pictures } from '../pictures.ts'

/**
 * Lesson 1204 teaches what exam 1207 asks: five centimetres is choice 1511, the right one for
 * question 151. Change the depth in both places. The video helper writes a thumbnail inside a
 * marked span, not a video element, so the span's classes must survive any edit of the markup. In
 * 1208, pageLink() stands in a template inside the outer template; it puts its JSON state in a
 * single-quoted attribute because JSON needs the double quotes, so a page path must not contain a
 * straight apostrophe. The strong tags in 1201 take effect because numbered() inserts its items
 * unescaped.
 */
export const firstAid: Record<number, string> = {
  1201: `
    ${picture(pictures.firstAid, 'The emergency bag on a table of the ward')}
    ${paragraphs(
      'Somebody lies on the floor of the corridor. Your hands want to start at once. Give your head three seconds first.',
      'This course is made for those three seconds, and for the three minutes after them. You need no diploma and no strong arms. You need an order, and to have done it once.',
    )}
    <h2>The order that holds</h2>
    ${numbered(
      '<strong>Look</strong> around you. Is it safe here, for you as well?',
      '<strong>Speak</strong> to the person, loudly, by name. Touch a shoulder.',
      '<strong>Call</strong> somebody by name: “Joseph, ring 112 and bring the bag.”',
      '<strong>Begin.</strong> Not perfectly. Now.',
    )}
    ${quotation(
      'The first time, I tidied the chair away before I did anything else. Everybody does something like that. So now I say the four words aloud.',
      'Joseph, night shift',
    )}`,

  1202: `
    ${paragraphs('A helper who slips on the same wet floor is a second patient. That is no reason to hesitate. It is a reason to look down.')}
    <table>
      <tr><th>What you see</th><th>What you do first</th></tr>
      <tr><td>A wet floor</td><td>Throw a towel on it</td></tr>
      <tr><td>A cable, or a lamp that is on</td><td>Pull the plug, then touch</td></tr>
      <tr><td>Blood</td><td>Gloves: they are in the top pocket of the bag</td></tr>
      <tr><td>A frightened resident beside the other</td><td>Ask a colleague to take them along</td></tr>
    </table>
    <h2>No gloves?</h2>
    ${paragraphs('A clean plastic bag over your hand will do. Nobody will ever ask you why it said “Bakery”.')}`,

  1203: `
    ${paragraphs('Is there breath? It is the one question that decides everything, and it has an answer within ten seconds.')}
    ${numbered(
      'Lay one hand on the forehead, two fingers under the chin, and tilt the head back.',
      'Hold your cheek above the mouth. Look along the chest.',
      'Count aloud to ten. Look, listen, feel.',
    )}
    <uim-alert>
      <h2>Gasping is not breathing</h2>
      <p>A deep, noisy gasp every few seconds is what a heart does that has stopped. Begin with compressions.</p>
    </uim-alert>
    <h2>They breathe</h2>
    ${paragraphs(
      'Then turn them on their side, head back, mouth down. Stay, and keep watching the chest. Tell them who you are and what you are doing, even if there is no answer. Hearing often stays longest.',
    )}`,

  1204: `
    ${paragraphs(
      'Kneel beside the chest, lock your elbows, and push down with your weight. Five centimetres, a hundred times a minute.',
    )}
    ${picture(pictures.firstAid, 'The emergency bag, open')}
    <h2>Your hands</h2>
    ${list(
      'The heel of one hand on the middle of the chest, the other hand on top.',
      'Shoulders above your hands. Your weight does the work, not your arms.',
      'Let the chest come up again each time. The heart fills while you let go.',
    )}
    <h2>Your rhythm</h2>
    ${video(heartRhythmVideo)}
    ${paragraphs(
      'Thirty compressions, two breaths. If you cannot or will not give breaths, leave them out and keep pushing: that is far better than a pause.',
      'Change places every two minutes. You will think that you are not tired yet. You are.',
    )}
    ${quotation('A rib may crack. It heals. Go on.', 'Tomas, emergency nurse')}
    ${paragraphs('Have you ever had to do it? Your colleagues tell of it on the discussion board of this step.')}`,

  1205: `
    ${paragraphs('It hangs in the corridor, it weighs as much as a bag of potatoes, and it speaks. You cannot do harm with it: it gives a shock only when a heart needs one.')}
    ${numbered(
      'Open the lid. It begins to talk.',
      'Bare the chest, and dry it.',
      'One pad below the right collarbone, one under the left armpit. There is a drawing on them.',
      'Nobody touches the person while it listens. Say so: “Hands off, everybody.”',
      'Press the button if it asks you to. Then push on at once.',
    )}
    <h2>And if there is …</h2>
    <details><summary>a pacemaker?</summary>
    <p>You see a small bulge below the collarbone. Keep the pad a hand's width away from it.</p></details>
    <details><summary>a medicine patch?</summary>
    <p>Pull it off and wipe the skin.</p></details>
    <details><summary>a lot of hair?</summary>
    <p>There is a razor in the lid. Two strokes, no more.</p></details>`,

  1208: `
    ${paragraphs(
      'Lunch. A hand goes to the throat, and the talk at the table stops. Ask one thing: “Are you choking?” Whoever can answer can cough. Let them cough.',
    )}
    <h2>No sound comes out</h2>
    ${numbered(
      'Bend them forward. Five firm blows between the shoulder blades, with the heel of your hand.',
      'Still there? Stand behind them, a fist above the navel, and pull inwards and up. Five times.',
      'Five blows, five thrusts, in turn, until it comes out or they go limp.',
      'Limp: lay them down, have somebody ring 112, and begin with compressions.',
    )}
    <uim-alert>
      <h2>In a wheelchair</h2>
      <p>Brakes on, and bend them forward where they sit. For the thrusts, kneel behind the chair and reach around it.</p>
    </uim-alert>
    ${paragraphs(`Afterwards a doctor has a look at everybody who was given thrusts. And you tell the next shift: ${pageLink('wiki/handover', 'five sentences are enough')}.`)}`,

  1211: `
    ${paragraphs('It is over. Somebody else has taken over, the corridor is quiet, and your hands begin to shake. That is how it should be.')}
    ${list(
      'Drink something warm, and eat something.',
      'Tell one person what happened, from the beginning to the end.',
      'Fill the bag up again. The next one will need it, and it calms.',
    )}
    <expand-text>${paragraphs(
      'Most people who need us like this do not live, whatever we do. You will ask yourself what you could have done better. Ask Tomas instead: he has been asked by every one of us.',
      'If you still see it when you close your eyes two weeks later, talk to the doctor for staff. Nobody at work is told.',
    )}</expand-text>`,
}
