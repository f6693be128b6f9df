/** One side of an identity card, as the reader names what is on it. */
export interface CardReading {
  /** Where its picture is stored. */
  url?: string | null
  newMasterName?: string | null
  newMasterAddress?: string | null
  newMasterIdNum?: string | null
  newMasterSex?: string | null
  newMasterNation?: string | null
  newSigning?: string | null
  newIdCardStartTime?: string | null
  newIdCardEndTime?: string | null
}
export type Side = 'face' | 'back'

/** A date of a card, with or without its own signs between; nothing for a card without an end. */
export function cardDate(text: string | null | undefined, sign: string) {
  const parts = /^(\d{4})\D?(\d{2})\D?(\d{2})/.exec(text ?? '')
  return parts ? parts.slice(1).join(sign) : ''
}

/** The first thing that a reading lacks. */
export function refusalOf(side: Side, card: CardReading) {
  const { newMasterSex: sex, newIdCardStartTime: start, newIdCardEndTime: end } = card
  const checks: [given: unknown, text: string][] =
    side === 'face'
      ? [
          [card.newMasterName, '姓名未识别，请重新拍摄'],
          [sex, '性别未识别，请重新拍摄'],
          [['男', '女'].includes(sex ?? ''), '性别识别错误，请重新拍摄'],
          [card.newMasterIdNum, '身份证号未识别，请重新拍摄'],
        ]
      : [
          [card.newSigning, '签证机关未识别，请重新拍摄'],
          [start, '效期起始时间未识别，请重新拍摄'],
          [cardDate(start, '-'), '效期起始时间识别错误，请重新拍摄'],
          [end, '有效期结束时间未识别，请重新拍摄'],
          [cardDate(end, '-'), '有效期结束时间识别错误，请重新拍摄'],
        ]
  return [[card.url, '图片未识别，请重新拍摄'] as const, ...checks].find(([given]) => !given)?.[1]
}

/** What a confirmed side says in the form; all of it is that side's own. */
export const formFields = (side: Side, card: CardReading): Record<string, string | null> =>
  side === 'face'
    ? {
        certificateFront: card.url ?? null,
        userName: card.newMasterName ?? null,
        address: card.newMasterAddress ?? null,
        idCard: card.newMasterIdNum ?? null,
        gender: ({ 男: '0', 女: '1' } as Record<string, string>)[card.newMasterSex ?? ''] ?? null,
        nationality: card.newMasterNation ?? null,
      }
    : {
        certificateBack: card.url ?? null,
        issue: card.newSigning ?? null,
        startDate: cardDate(card.newIdCardStartTime, '-') || null,
        endDate: cardDate(card.newIdCardEndTime, '-') || null,
      }
