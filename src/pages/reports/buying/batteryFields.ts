import type { BatteryCar } from '@/api/reportOrders'

const FIGURES = [
  'drivingMode',
  'Electric_mustMileageconstant',
  'chongdianfangshi',
  'fuelType',
  'Electric_position',
  'Electric_number',
  'Electric_Fast_chargetime',
  'Electric_Normalchargingtime',
  'carName',
] as const

/** What an order says of an electric car's model; all of it empty without one. */
export const batteryFields = (car?: BatteryCar) =>
  Object.fromEntries([
    ['batteryCarId', car?.id ?? null],
    ...FIGURES.map((name) => [name, (car?.[name] as string | null | undefined) || null]),
  ]) as Record<string, string | null>
