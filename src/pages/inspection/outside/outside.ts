import type { OutsideInspection } from '@/api/outTest'

declare module '@/frame/events' {
  interface AppEvents {
    /** The plate of an entry was put right. */
    outsideInspectionChanged: Pick<OutsideInspection, 'id' | 'vin' | 'currentPlateNumber'>
  }
}

export const isPassed = ({ inspectionStatus }: Pick<OutsideInspection, 'inspectionStatus'>) => inspectionStatus === '1'
