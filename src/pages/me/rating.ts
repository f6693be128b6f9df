/** A figure of the rating as it is shown; as a share it is in percent. */
export const filterData = (value: number | string | null | undefined, isShare = false) =>
  !value || value === '0' ? '-' : isShare ? (Number(value) * 100).toFixed(1) : value
