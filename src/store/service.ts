import { defineStore } from 'pinia'
import { markRaw } from 'vue'

/** The switches of a market, mostly "0" and "1". */
export type MarketService = Record<string, string | null | undefined>

/** How one kind of monthly parking car pays. */
export interface ParkingPayment {
  vehicleType: '0' | '1' | '2'
  /** "0" monthly, "1" quarterly, "2" yearly, joined by commas. */
  paymentCycle: string
  marketName?: string
  [field: string]: unknown
}

export const useService = defineStore('service', {
  state: () => ({
    serviceDetailed: {} as MarketService,
    payConfigInfo: null as ParkingPayment[] | null,
    redNum: 0,
    /** What `marketRules` knows, by market and session. */
    markets: markRaw(new Map<string, object>()),
  }),
  actions: {
    setServiceDetailed(service: MarketService) {
      this.serviceDetailed = service
    },
    setPayConfig(payments: ParkingPayment[] | null) {
      this.payConfigInfo = payments
    },
    setRedNum(count: number) {
      this.redNum = count
    },
  },
})
