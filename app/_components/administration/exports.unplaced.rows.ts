import { vi } from 'vitest'
import ParticipantsPortfolio from '@/_components/administration/participants-portfolio/participants-portfolio.mobile.unplaced.vue'
import Portfolios from '@/_components/administration/participants-portfolio/participants-portfolio.modal.mobile.unplaced.vue'
import ExportedFiles from '@/_components/administration/reports-export/reports-export.modal.unplaced.vue'
import ExportProtect from '@/_components/administration/reports-export/reports-export.protect.modal.unplaced.vue'
import ReportsExport from '@/_components/administration/reports-export/reports-export.unplaced.vue'
import { row } from '@/_core/ui/unplaced-row.testing'
import { somePages } from './paging.testing'

const [load, portfolio, listExports] = [vi.fn(), vi.fn(), vi.fn()]
const closeThisDialog = vi.fn()
const subject = { course: 'first-aid', type: 'completeness' }
const file = {
  createdAt: '2024-03-05T12:00:00Z',
  outputType: 'XLSX',
  status: 'FINISHED',
  fileId: 55,
}
const files = (numberOfPages: number) => Object.assign([file], { numberOfPages })
const list = (count: number) => ({ ...somePages(count), filesApi: 'https://files.example', load })

export default [
  row(ReportsExport, {
    inputs: { vm: { ...subject, export() {}, listExports } },
    shows: ['Export to Excel'],
    control: { name: 'Exported files', calls: listExports },
  }),
  ...['12345', '123456'].map((password) =>
    row(ExportProtect, {
      when: `with the password ${password}`,
      inputs: { vm: { ...subject, export() {} }, closeThisDialog },
      act: (user) => user.type('Password *', password),
      shows: ['Report course completeness'],
      control: { name: 'Export', isDisabled: password.length < 6 },
    }),
  ),
  row(ExportedFiles, {
    when: 'with a single page of files',
    inputs: { vm: { ...subject, ...list(1), exports: files(1) }, closeThisDialog },
    shows: ['Mar 5, 2024'],
    hides: ['of 1'],
    control: { name: 'Download', address: 'https://files.example/55/view' },
  }),
  row(Portfolios, {
    inputs: { vm: { ...list(2), portifolios: files(2) }, closeThisDialog },
    shows: ['of 2', 'Close'],
    hides: ['Previous'],
    control: { name: 'Next', calls: load },
  }),
  row(ParticipantsPortfolio, {
    inputs: { vm: { canCreatePortfolio: true, portfolio, listPortfolios() {} } },
    shows: ['Exported portfolios'],
    control: { name: 'Export portfolio', calls: portfolio },
  }),
]
