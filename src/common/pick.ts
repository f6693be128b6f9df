/** The fields that the record has, of those named. */
export const pick = (record: object, names: string) =>
  Object.fromEntries(Object.entries(record).filter(([name]) => names.split(' ').includes(name)))
