import type { GradeMark, MarkEntry } from '@/api/grade'

export const signed = (points: number) => (points > 0 ? `+${points}` : String(points))
/** The size that was typed with the sign that the points have; a typed sign counts for nothing. */
export function resized(points: number, typed: string) {
  const size = Math.abs(parseFloat(typed)) || 0
  return points > 0 || !size ? size : -size
}

export const emptyMark = (plusMinusPoints: number): MarkEntry => ({
  gradeTime: '',
  urlImage: '',
  violationDescription: '',
  plusMinusPoints,
})
export const entryOf = ({ gradeTime, urlImage, violationDescription, plusMinusPoints }: GradeMark): MarkEntry => ({
  gradeTime,
  urlImage: urlImage ?? '',
  violationDescription: violationDescription ?? '',
  plusMinusPoints,
})
