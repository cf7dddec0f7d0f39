/** What those who evaluate exams have done before, by their id. */
export const evaluatorProfiles: Record<
  number,
  {
    specialties: { specialty: string }[]
    licenses: { number: string }[]
    education: { value: string }[]
    works: { value: string }[]
  }
> = {
  42: {
    specialties: [{ specialty: 'Emergency care' }, { specialty: 'Resuscitation' }],
    licenses: [{ number: 'BE-410-7732' }],
    education: [
      { value: 'Nursing, Oudmere' },
      { value: 'Instructor of the resuscitation council' },
    ],
    works: [{ value: 'Emergency ward, Sint-Jozef' }],
  },
  44: {
    specialties: [{ specialty: 'Dementia care' }],
    licenses: [{ number: 'BE-190-1187' }],
    education: [{ value: 'Nursing, Ravelinde' }, { value: 'Music therapy' }],
    works: [{ value: 'Home Lindehof' }, { value: 'Dementia circle of the academy' }],
  },
}
