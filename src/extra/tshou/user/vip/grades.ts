import type { SpreaderGrade } from '@/api/spreader'

export interface GradeStep extends SpreaderGrade { isCurrent: boolean, isReached: boolean }

/** All grades from the lowest to the highest. `curvip` is the promoter's own grade. */
export const stepsOf = (grades: SpreaderGrade[], curvip: string | undefined): GradeStep[] =>
  [...grades].sort((a, b) => Number(a.gradeId) - Number(b.gradeId)).map((grade, index) => ({
    ...grade,
    isCurrent: String(grade.gradeId) === curvip,
    isReached: index + 1 <= Number(curvip),
  }))
