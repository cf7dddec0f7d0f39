/*
 * Lists test rows for the views that filter, list, show and edit the participants of a course. The
 * builders `filtersOf` and `edit` supply a complete model, and a row passes only what matters to
 * it. A row may set up `scope` in `prepare` and use the view in `act`; its expected texts then
 * describe the result. Controls are checked either by the state they lead to or by the mock they
 * call.
 */
import { reactive } from 'vue'
import { vi } from 'vitest'
import { anAttempt, aStep, anExamList } from '@/_components/administration/exams.testing'
import { somePages } from '@/_components/administration/paging.testing'
import type { HubParticipant } from '@/_core/data/records/participant'
import { scope } from '@/_core/kernel/scope'
import type { Course } from '@/_core/tenant/course'
import type { Hub } from '@/_core/tenant/hub'
import { row } from '@/_core/ui/unplaced-row.testing'
import ExamInstance from './course-users.exam-instance.mobile.unplaced.vue'
import ExamItem from './course-users.exam-item.mobile.unplaced.vue'
import UsersFilters from './course-users.filters.mobile.unplaced.vue'
import UsersList from './course-users.list.mobile.unplaced.vue'
import UsersRead from './course-users.read.mobile.unplaced.vue'
import UsersStep from './course-users.steps.read.mobile.unplaced.vue'
import AdministratorBody from './course-users.update.administrator.modal.mobile.unplaced.vue'
import LocalAdministratorBody from './course-users.update.local_administrator.modal.mobile.unplaced.vue'
import UpdateDialog from './course-users.update.modal.mobile.unplaced.vue'
import ScholarBody from './course-users.update.scholar.modal.mobile.unplaced.vue'
import type { Filters } from './filters'
import type { UpdateModel } from './update-model'

/**
 * Mocks are used only for the actions that a row expects a control to call. The other actions in
 * the models are empty functions.
 */
const [go, loadExams, reinvite] = [vi.fn(), vi.fn(), vi.fn()]
/**
 * The id 9 returns in the expected arguments of `reinvite`.
 */
const user: HubParticipant = { id: 9, email: 'paul@example.org', type: 'SCHOLAR' }
const participantsPortfolio = { canCreatePortfolio: true, portfolio() {}, listPortfolios() {} }
/**
 * `PENDING_ACTIVATION` is the only user type on offer, so a row can find its control by the name
 * 'Pending activation'.
 */
const filtersOf = (filters: Filters) => ({
  filters,
  typesUser: ['PENDING_ACTIVATION'],
  courses: [],
  products: [],
  go,
})
/**
 * Has just the fields that these rows need, hence the cast. The slug is also the key of the course
 * in the step records below.
 */
const course = { id: 12, slug: 'first-aid', content: { name: 'First aid' } } as Course
/**
 * The model is reactive because some rows tap a control and expect the view to follow the change.
 * `user` is copied so that an edit can't reach the other rows, and `changes` comes last so that it
 * overrides the defaults.
 */
const edit = (changes: Partial<UpdateModel> = {}): UpdateModel =>
  reactive({
    participant: { ...user },
    profileApi: '',
    isOwnProfile: false,
    enrollments: [{ course, administrator: true }],
    newEnrollments: [],
    administeredCountries: [],
    options: {
      courses: [course],
      nonEnrolledCourses: [],
      courseSteps: { 'first-aid': [aStep] },
      roles: ['COURSE_PARTICIPANT'],
      regions: [],
      countries: [{ key: 'GB', value: 'Britain' }],
    },
    customStepAccess: {},
    customStepAccessChanged: { 'first-aid': true },
    customStepAccessModel: {},
    toggleCustomStepAccess() {},
    addCustomStepAccess() {},
    reinvite,
    save() {},
    ...changes,
  })

/**
 * The first two rows check both directions of one rule: pending participants have no region, so
 * choosing either filter disables the other.
 */
export default [
  row(UsersFilters, {
    when: 'when a region is selected',
    inputs: { vm: filtersOf({ usersRegion: 1 }) },
    shows: [],
    hides: ['All Products'],
    control: { name: 'Pending activation', isDisabled: true },
  }),
  row(UsersFilters, {
    when: 'when pending participants are selected',
    inputs: { vm: filtersOf({ usersType: ['PENDING_ACTIVATION'] }) },
    // The region filter takes its options from `scope` and not from `vm`, so they must be set
    // here.
    prepare: () =>
      void (scope.regions = [
        { id: 1, name: 'North' },
        { id: 2, name: 'South' },
      ]),
    shows: ['North'],
    control: { name: 'Region', isDisabled: true },
  }),
  row(UsersList, {
    inputs: {
      vm: {
        ...filtersOf({}),
        ...somePages(2, 1, 1),
        numberOfPages: 2,
        dropdown: {},
        totalUsers: 21,
        users: [{ ...user, blocked: true }],
        participantsPortfolio,
        // Needed to complete the model, though the row taps only 'Next'. Pages count from 1 here:
        // on the first of 2, 'Next' asks for page 2 and 'Previous' is hidden.
        inviteModal() {},
        reinvite,
        update() {},
      },
    },
    shows: ['21 Users found', 'Go to page'],
    hides: ['Edit', 'Previous'],
    control: { name: 'Next', calls: go, with: [{ usersPage: 2 }] },
  }),
  row(UsersRead, {
    inputs: {
      vm: {
        ...anExamList(),
        user,
        loadExams,
        participantsPortfolio,
        pagination: { loading: false, end: false },
        updateEvaluationsSearch() {},
      },
    },
    shows: ['3+ pending', '0%'],
    control: { name: 'Load More', calls: loadExams },
  }),
  row(UsersStep, {
    inputs: {
      vm: {
        user,
        filesApi: '',
        userStep: aStep,
        userStepReads: [],
        userStepExams: [
          { ...anAttempt, score: 0 },
          { ...anAttempt, id: 6, status: 'FINISHED', score: 7 },
        ],
        scoreSystem: { ZERO_TO_TEN: 10 },
        currentCourse: course,
        userSteps: [],
        onStepClick() {},
      },
    },
    // The hub's score system is the key into `scoreSystem`, which gives the maximum: ZERO_TO_TEN
    // leads to 10, so the finished attempt with score 7 reads '7 / 10'. The other attempt has
    // score 0 but must not show '0 / 10'; it offers the link to evaluate it instead.
    prepare: () => void (scope.hub = { scoreSystemType: 'ZERO_TO_TEN' } as Hub),
    shows: ['Try 1', '7 / 10'],
    hides: ['0 / 10', 'Times Accessed'],
    control: {
      name: 'Evaluate Exam',
      leadsTo: 'app.course.evaluations.read',
      params: { course: 'first-aid', stepId: 2, examId: 5 },
    },
  }),
  row(ExamItem, {
    inputs: { vm: { step: { ...aStep, instancies: [anAttempt] } } },
    // The date belongs to an attempt inside the step, so the row taps the examinee's name before
    // it looks for the date. The row for a single attempt needs no tap.
    act: ({ tap }) => tap('Burns'),
    shows: ['3/5/24'],
  }),
  row(ExamInstance, { inputs: { vm: anAttempt }, shows: ['3/5/24'] }),
  row(UpdateDialog, {
    when: 'for the own profile of the user',
    inputs: { vm: edit({ isOwnProfile: true }), closeThisDialog() {} },
    shows: ['can not edit yourself', '(Pending registration)'],
    hides: ['First aid'],
    control: { name: 'Save', isDisabled: true },
  }),
  row(ScholarBody, {
    inputs: { vm: edit() },
    shows: ['no step with restricted'],
    hides: ['Add courses'],
    control: { name: 'Invite', calls: reinvite, with: [9, course] },
  }),
  row(LocalAdministratorBody, {
    inputs: { vm: edit() },
    // The enrolment starts with `administrator: true`. After the tap the opposite action must be
    // offered, which shows that the view follows the model.
    act: ({ tap }) => tap('Make participant'),
    shows: ['Make local administrator'],
  }),
  row(AdministratorBody, {
    inputs: { vm: edit() },
    // Once chosen, the country must lose its label with the code and offer 'Remove' instead.
    act: ({ tap }) => tap('🇬🇧 Britain (GB)'),
    shows: ['Remove', 'invite them to courses'],
    hides: ['(GB)'],
  }),
]
