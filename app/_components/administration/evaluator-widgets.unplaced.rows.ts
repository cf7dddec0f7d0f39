import { vi } from 'vitest'
import StepListItem from '@/_components/administration/cavora-evaluator-step-list-item/cavora-evaluator-step-list-item.mobile.unplaced.vue'
import StepsList from '@/_components/administration/cavora-evaluator-steps-list/cavora-evaluator-steps-list.mobile.unplaced.vue'
import EvaluatorStudents from '@/_components/administration/cavora-evaluator-students/cavora-evaluator-students.mobile.unplaced.vue'
import InviteModal from '@/_components/administration/invite-modal/invite-modal.mobile.unplaced.vue'
import type { InviteModel } from '@/_components/administration/invite-modal/invite-model'
import UserImporter from '@/_components/administration/user-importer/user-importer.mobile.unplaced.vue'
import ImporterDialog from '@/_components/administration/user-importer/user-importer.modal.mobile.unplaced.vue'
import { row } from '@/_core/ui/unplaced-row.testing'
import { aStep } from './exams.testing'

const [onStepClick, more, open] = [vi.fn(), vi.fn(), vi.fn()]
const closeThisDialog = () => undefined
const invitation = (emails: string[]): InviteModel => ({
  modal: { title: 'INVITE_BY_EMAIL', administratorInvitation: 'true' },
  invite: { emails, sendInvitationEmail: false },
  userPresets: [],
  UserSearch: { receptor: [] },
  userImporter: { open },
  addEmail() {},
  validEmail: () => false,
  removeEmail() {},
  send() {},
})

export default [
  row(StepsList, {
    inputs: { vm: { onStepClick, courseSteps: [aStep] } },
    shows: ['Steps'],
    control: { name: 'Burns', leadsTo: 'app.course.users.steps.read', params: { stepId: 2 } },
  }),
  row(StepListItem, {
    inputs: { vm: { onStepClick, content: { id: 1, type: 'CONTENT', children: [aStep] } } },
    shows: [],
    control: { name: 'Burns', calls: onStepClick },
  }),
  row(EvaluatorStudents, {
    inputs: { vm: { more, boards: { users: { content: [{ id: 9, profile: { id: 41 } }] } } } },
    shows: ['Course Students'],
    control: { name: 'Load More', calls: more },
  }),
  row(InviteModal, {
    when: 'without people to invite',
    inputs: { vm: invitation([]), closeThisDialog },
    shows: [],
    hides: ["You'll send"],
    control: { name: 'Invite Users', isDisabled: true },
  }),
  row(InviteModal, {
    inputs: { vm: invitation(['a@example.org', 'b@example.org']), closeThisDialog },
    shows: ["You'll send 2 invites", 'Import Emails (2)'],
    control: { name: 'Message', isDisabled: true },
  }),
  row(UserImporter, {
    inputs: { vm: { open } },
    shows: [],
    control: { name: 'Import from Excel/CSV file', calls: open },
  }),
  row(ImporterDialog, {
    when: 'with a URL that would run JavaScript',
    inputs: { vm: { url: 'javascript:alert(1)', windowHeight: 400 }, closeThisDialog },
    shows: ['XSLX/CSV Importer', 'Our services are'],
  }),
]
