import { post } from '@/server/request'

/** Gives texts of JSON: each a list of what was read, the likeliest first. */
export const readPlate = post<{ imgBase64: string; state: number; marketId: string }, string[] | null>(
  '/aliOcrApi/readPlate',
)
