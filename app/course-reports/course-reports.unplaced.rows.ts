/*
 * Lists test rows for the report views: the choice of a report, the completeness table and the
 * paged screen around it. They share one report with a single participant.
 */
import { somePages } from '@/_components/administration/paging.testing'
import { row } from '@/_core/ui/unplaced-row.testing'
import ReportsList from './course-reports.list.unplaced.vue'
import ReportsRead from './course-reports.read.unplaced.vue'
import CompletenessReport from './course-reports.type-completeness.include.unplaced.vue'

/**
 * The country 'XX' is missing from `countries` below, so its link is named '-' but still passes
 * 'XX' as the parameter.
 */
const line = {
  status: 'ENABLED',
  completeness: 40,
  profile: { email: 'paul@example.org', preferredCountry: 'XX' },
}
/**
 * The page count sits on the array itself, as a property beside the rows.
 */
const report = {
  reports: Object.assign([line], { numberOfPages: 3 }),
  countries: { BE: 'Belgium' },
}
const reportsExport = { export() {}, listExports() {} }
const leadsTo = 'app.course.reports.read'

/**
 * Pages count from 0 in the last row: the last of 3 is page 2, so 'Previous' leads to page 1.
 */
export default [
  row(ReportsList, {
    inputs: {},
    shows: ['Evaluator'],
    control: { name: 'Course completeness', leadsTo, params: { topicsSlug: 'completeness' } },
  }),
  row(CompletenessReport, {
    inputs: { vm: report },
    shows: ['paul@example.org', '40%', '∞'],
    hides: ['100%'],
    control: { name: '-', leadsTo, params: { reportsCountry: 'XX' } },
  }),
  row(ReportsRead, {
    when: 'on the last page',
    inputs: { vm: { ...report, ...somePages(3, 2), reportsTopic: 'completeness', reportsExport } },
    shows: ['Evaluator > Reports', 'of 3', '40%'],
    hides: ['Next'],
    control: { name: 'Previous', leadsTo, params: { reportsPage: 1 } },
  }),
]
