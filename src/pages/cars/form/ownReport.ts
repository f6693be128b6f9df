/** An inspection report that a merchant attaches himself, as its page hands it over. */
export interface OwnReport {
  testingCompany?: string | null
  testAssay?: string | null
  pcReportUrl?: string | null
  testingCompanyName?: string | null
  testingAssayName?: string | null
  orderSn?: string | null
  /** 0 PDF, 1 picture, 2 link. */
  curTypeIndex?: number | null
}

declare module '@/frame/events' {
  interface AppEvents {
    uploadResultCallback: OwnReport
  }
}
