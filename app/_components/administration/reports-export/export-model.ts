export interface ExportButtons {
  export(): void
  listExports(): void
}

/** What is exported: a report of a course, or else of the hub. */
export interface ExportSubject {
  course?: string
  type: string
}

export const subjectKey = ({ course, type }: ExportSubject) =>
  `${course ? 'COURSE' : 'HUB'}_${type.toUpperCase()}`
