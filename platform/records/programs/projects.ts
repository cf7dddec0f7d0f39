/*
 * Collects the care programmes in one list and maps invitation codes to them by slug. A slug has
 * to be unique, because project puts it before each key to form the chain ids: research and
 * reminders both have a chain called agrees, and only the prefix keeps "research::agrees" and
 * "reminders::agrees" apart. The executions name their programme by the same slug and build their
 * log entries from slug and key, so a change of either has to be made there too. The programme
 * back is not among the pending executions; the code BACK123 leads to it.
 */
import { pictures } from '../pictures.ts'
import { balance } from './balance.ts'
import { points, project, type ProjectRecord } from './project.ts'

/**
 * Gives the labels the values 0, 1 and 2 by position, and both rows of the skills question use
 * them. The half-finished execution of this programme stores compressions 2 and defibrillator 1,
 * which stand for "On my own" and "With help". A label inserted before these would change what the
 * stored numbers mean.
 */
const howSure = points('Not yet', 'With help', 'On my own')

// prettier-ignore
export const projects: ProjectRecord[] = [
  balance,
  project(
    { slug: 'ready', title: 'Ready for an emergency?', description: 'Three questions that open the next lesson of your first-aid course.', icon: pictures.ready, progressBarEnabled: true, unlocks: { courseSlug: 'first-aid', stepId: 1208 } },
    [
      { key: 'seen', type: 'radio', labelText: 'Have you ever seen somebody choke?', values: [{ value: true, label: 'Yes' }, { value: false, label: 'No' }] },
      {
        key: 'skills',
        type: 'matrix-radio',
        labelText: 'What could you do today?',
        rows: [
          { key: 'compressions', type: 'radio', labelText: 'Chest compressions', values: howSure },
          { key: 'defibrillator', type: 'radio', labelText: 'Use the defibrillator', values: howSure },
        ],
      },
      { key: 'calm', type: 'eqvas', orientation: 'HORIZONTAL', labelText: 'How calm would you stay?', validation: { minValue: 0, maxValue: 10, minDescription: 'I would freeze', maxDescription: 'Quite calm', selectedDescription: 'You' } },
    ],
  ),
  project(
    { slug: 'walking', title: 'Walking after the new hip', description: 'A weekly look at how your patient gets around at home.', icon: pictures.walking },
    [
      { key: 'metres', type: 'number', labelText: 'How many metres without a rest?', validation: { minValue: 0, maxValue: 2000 } },
      { key: 'film', type: 'media', labelText: 'Film a few steps', description: 'From the side, with the walking aid in view.', validation: { type: 'video' } },
      { key: 'report', type: 'media', labelText: "Add the physiotherapist's report", validation: { type: 'file' } },
    ],
  ),
  project(
    { slug: 'research', title: 'Your answers in research', description: 'Decide whether your answers may be used for a study of <em>night work</em>.', icon: pictures.research },
    [
      { key: 'agrees', type: 'policy', description: '<p>We study what night work does to those who care. Your answers are used <strong>without your name</strong>, and you can change your mind at any time.</p><p><a href="https://example.org/night-work">Read about the study</a></p>' },
      { key: 'thanks', type: 'output', message: '<p>Thank you for letting us know.</p>' },
    ],
  ),
  project(
    { slug: 'reminders', title: 'Reminders by text message', description: 'Whether we may remind you of a programme that waits.', icon: pictures.reminders },
    [{ key: 'agrees', type: 'policy', description: '<p>We send at most one message a week, and never at night.</p>' }],
  ),
  project(
    { slug: 'back', title: 'A strong back', description: 'From your physiotherapist, before your first visit.', icon: pictures.back },
    [{ key: 'lifts', type: 'number', labelText: 'How often a day do you lift somebody?', validation: { minValue: 0, maxValue: 50 } }],
  ),
]

/** The slug of the care programme that a user gets for an invitation code, by code. */
export const programInvitations: Record<string, string> = { BACK123: 'back' }
