import { expect, test } from 'vitest'
import { stepsOf } from './grades'

const gradesOf = (...ids: number[]) => ids.map((gradeId) => ({ gradeId, gradeName: '', subSpreaderNum: 0, gradeBenefits: 0 }))
const marksOf = (ids: number[], curvip?: string) =>
  stepsOf(gradesOf(...ids), curvip).map(({ gradeId, isReached, isCurrent }) => `${gradeId}${isReached ? '✓' : ''}${isCurrent ? '!' : ''}`).join(' ')

// The position in the sorted list decides which grades are reached, not the id: ids may have gaps.
test.each([
  [[3, 1, 2], '2', '1✓ 2✓! 3'],
  [[1, 2, 5], '5', '1✓ 2✓ 5✓!'],
  [[1, 2], '', '1 2'],
  [[1, 2], undefined, '1 2'],
])('marks in the grades %j those that a promoter with the grade "%s" has reached', (ids, curvip, marks) => {
  expect(marksOf(ids, curvip)).toBe(marks)
})
