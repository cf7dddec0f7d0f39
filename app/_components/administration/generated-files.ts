import type { Paging } from './paging'

export interface ExportedReport {
  createdAt: string
  outputType: string
  status: string
  fileId?: number
}

export type FilesModel = Paging & { filesApi: string; load(): void }
