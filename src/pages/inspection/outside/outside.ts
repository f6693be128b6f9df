import type { OutsideInspection } from '@/api/outTest'

export const isPassed = ({ inspectionStatus }: Pick<OutsideInspection, 'inspectionStatus'>) => inspectionStatus === '1'
