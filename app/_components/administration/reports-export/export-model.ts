export interface ExportButtons {
  export(): void
  listExports(): void
}

/** The report to export. Without `course`, it is a report of the whole hub. */
export interface ExportSubject {
  course?: string
  type: string
}

export const subjectKey = ({ course, type }: ExportSubject) =>
  `${course ? 'COURSE' : 'HUB'}_${type.toUpperCase()}`
