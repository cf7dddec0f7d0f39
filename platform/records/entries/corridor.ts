/*
 * Creates the content of network 501: `recent` holds entries with dates and special cases set by
 * hand, `earlier` holds plain older entries, and `comments` holds the replies to entry e-5. All
 * three go through the creator `entry`, which supplies the defaults. The later two lists derive
 * token and date from the position in the array, so inserting a line shifts both for the lines
 * after it. Tokens tie the records together: a comment points to its parent and a repost to its
 * original, so a renamed token must be changed in both places.
 */
import { heartRhythmVideo } from '../files.ts'
import { pictures } from '../pictures.ts'
import { entryCreatorFor } from './entry.ts'
import { links } from './links.ts'

/**
 * The creator for network 501, so that no line has to repeat the id. Its third argument is in days
 * and may be a fraction: -0.2 is 4.8 hours ago. The optional last argument is spread over the
 * defaults, so e-7 becomes PUBLISHING and e-16 DELETED, while an entry without it is PUBLISHED,
 * has no likes and is read by its author. A given `likes` replaces the empty default array. Dates
 * are fixed when this module loads, not when the list is read, so they age while the process keeps
 * running.
 */
const entry = entryCreatorFor(501)
const [noor, tomas, amira, ingrid, lucas, joseph] = [41, 42, 43, 44, 45, 46]

/**
 * The latest entries in the demo hub's network "The corridor". Together they show everything that an entry
 * can contain.
 */
// prettier-ignore
const recent = [
  entry('e-5', lucas, -0.2, 'Who has a trick for compression stockings in summer? My hands give up. #nightshift #tricks', { likes: [noor] }),
  entry('e-6', ingrid, -0.4, 'The garden this morning. Mrs. Aerts named every flower, and then me. #dementia', { fileIds: [6101], likes: [noor, amira, lucas] }),
  entry('e-7', amira, -0.6, 'The photos of the graduation are on their way.', { status: 'PUBLISHING' }),
  entry('e-4', amira, -1, 'Two places are free in the resuscitation afternoon. First come, first kneel. #firstaid', { likes: [tomas, lucas] }),
  entry('e-8', tomas, -1.3, 'For @[Noor Claessens:41] and @[Lucas Dewinter:45], who asked how fast is fast enough. #firstaid', { fileIds: [heartRhythmVideo], likes: [noor] }),
  entry('e-9', noor, -1.6, 'Read this before your next round. It took me four minutes.', { states: links.step, likes: [tomas] }),
  entry('e-3', joseph, -2, 'Mr. Willems slept through. So did nobody else, but still. #nightshift', { likes: [noor, ingrid, lucas] }),
  entry('e-10', lucas, -2.4, 'Three stops of my round today. Somebody has to do it.', { fileIds: [6102, 6103, 6104], likes: [ingrid] }),
  entry('e-11', ingrid, -2.8, 'And they all came back to ask how she was. That is first aid too.', { repostToken: 'e-1' }),
  entry('e-12', amira, -3.2, 'The card for the medication round, to print for your trolley. #medication', { fileIds: [9511], likes: [noor] }),
  entry('e-13', ingrid, -3.6, 'A resident packed his suitcase every evening at six. For weeks we unpacked it and explained that he lived here now, and every evening he heard it for the first time.\n\nThen his daughter told us that he had been a travelling salesman. Now we ask where he is off to, and whether he would not rather leave after breakfast. He always would.\n\nThe story behind the behaviour is the treatment. #dementia', { likes: [noor, tomas, amira, lucas] }),
  entry('e-14', amira, -4, 'Our day at the sea with forty residents and two punctures.', { fileIds: [6105, 6106, 6107, 6108, 6109, 6110, 6111], likes: [noor, lucas] }),
  entry('e-15', lucas, -4.4, 'I was going to swap, but somebody was quicker.', { repostToken: 'e-16' }),
  entry('e-16', tomas, -4.5, 'Who swaps my Saturday?', { status: 'DELETED' }),
  entry('e-17', amira, -4.8, 'The door is open, and so is the coffee machine. Bring a colleague.', { states: links.event }),
  entry('e-18', ingrid, -5.2, 'A new group starts next month. No prior knowledge needed, only patience. #dementia', { states: links.course, likes: [lucas] }),
  entry('e-19', noor, -5.6, 'It has been in my pocket for a week and has survived the laundry. #medication', { states: links.news }),
  entry('e-1', tomas, -6, 'Seven exams read this morning. You all call for help first now. #firstaid #proud', { likes: [noor, amira, ingrid, lucas] }),
  entry('e-20', tomas, -6.4, 'This belongs on the wall of every dining room. #firstaid', { states: links.file }),
  entry('e-21', amira, -6.8, 'Before you write to the desk: your question may be here already.', { states: links.page }),
  entry('e-22', lucas, -7, 'Good balance exercises, all from a chair: https://example.org/exercises/balance.', { fileIds: [pictures.academy] }),
]

// prettier-ignore
const earlier = ([
  [noor, 'Passed the three quick questions on the tram, between two stops. #firstaid'],
  [ingrid, 'Hum first, then help. It works for the morning wash and for teenagers. #dementia'],
  [joseph, 'Four in the morning, and a lady of 96 is teaching me to fold a fitted sheet. #nightshift'],
  [tomas, 'Do you know where the defibrillator on your floor hangs? Go and look. Now. #firstaid'],
  [lucas, 'A walking frame is at the right height when the handles meet the wrist. #tricks'],
  [amira, 'Certificates of last month are ready. Look under the last step of your course.'],
  [noor, 'We tried the "do not disturb" vest on the round. Two interruptions, down from eleven. #medication'],
  [ingrid, 'A red plate. That was all it took for Mr. Peeters to finish his fish. #dementia #tricks'],
  [tomas, 'You cannot make it worse. Somebody whose heart has stopped has nothing to lose by your hands.'],
  [joseph, 'Warm the lotion in your pocket first. Nobody likes a cold start. #tricks'],
  [lucas, 'First steps after a hip, today: eleven. She counted them herself, in French.'],
  [amira, 'Welcome to the colleagues of the three homes that joined this week!'],
  [noor, 'Cardamom buns in the staff room of the second floor. Were.'],
  [ingrid, 'Do not ask "do you remember?". Say "I remember" and see who joins in. #dementia'],
  [tomas, 'The practice dolls have new lungs. Please stop giving them names.'],
  [joseph, 'A night light beside the toilet door, and no falls on our wing since. #nightshift'],
  [lucas, 'Bend your knees, not your back. I say it all day and forgot it with a crate of water.'],
  [amira, 'Thank you @[Ingrid Maesen:44] for a full hall and not one dry eye.'],
  [noor, 'A family brought cake a year after their father died. They wanted to see the room once more.'],
  [ingrid, 'Sit down before you speak. Standing, you are a uniform; sitting, you are a visitor.'],
  [tomas, 'Thirty pushes, two breaths. If you forget the numbers, just keep pushing. #firstaid'],
  [joseph, 'The twins slept, the ward slept, and I lay awake from the surprise. #nightshift'],
  [lucas, 'Rings off, sleeves up. The lamp showed me what my watch had been hiding.'],
  [amira, 'This is the corridor: for what you would tell a colleague between two doors. No names of residents that you did not make up.'],
] as const).map(([personId, body], index) => entry(`e-${23 + index}`, personId, -8 - 2 * index, body))

// prettier-ignore
const comments = ([
  [noor, 'Rubber kitchen gloves. They grip, and your fingers rest.'],
  [ingrid, 'Before they get up, while the legs are still slim.'],
  [tomas, 'Turn it inside out down to the heel first. @[Noor Claessens:41] showed me.'],
  [joseph, 'A little talcum powder. A little! #tricks'],
  [amira, 'The desk lends out two pulling aids, if you want to try one before your home buys any. Ask for the blue one: it has a frame that stands on the floor, so that the resident can step into the stocking while you only hold the handles. Bring it back within two weeks, since there is a waiting list.'],
  [noor, 'And never after cream. I learned that the slippery way.'],
  [lucas, 'Gloves and inside out: four minutes a leg has become one. Thank you all.'],
] as const).map(([personId, body], index) => entry(`c-${index + 1}`, personId, -0.19 + index / 50, body, { parentToken: 'e-5' }))

/**
 * The order is by group, not by date throughout. `recent` runs from new to old and ends 7 days
 * ago; `earlier` goes on at 8 days and steps back two days a line, from e-23 to e-46 at 54 days.
 * The comments come last although they are the newest, and run from old to new: the first is at
 * -0.19, just after e-5 at -0.2, and the seventh at -0.19 + 6 / 50 = -0.07. An eleventh would get
 * 0.01 and lie in the future. Tokens must stay unique; e-2 is taken in entries.ts, by another
 * network.
 */
export const corridor = [...recent, ...earlier, ...comments]
