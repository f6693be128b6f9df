/*
 * Charts the turnover time, the cars that left and the transfers, month by month through a year. A
 * shared function takes the field of the turnover time and a maker of tiles, and returns the
 * finished view. Each block adds its own period and turns the chosen time into the parameters its
 * request expects.
 */
import * as market from '@/api/infoMarket'
import * as dealer from '@/api/infoMerchant'

import { named, year } from '../readers'
import type { Answer, StatBlock, Tile } from '../statBlock'

/** How the stock turns over through a year. */
const view =
  (cycle: string, tiles: (figure: (name: string) => number) => Tile[]): StatBlock['view'] =>
  (r: Answer) => {
    // Serves the tiles and the charts of cars; the turnover time has its own field, as the two
    // answers name it differently.
    const count = 'inventoryNumber'
    return [
      { kind: 'tiles', tiles: tiles(named(r.cycleMany, 'inventoryName', count)) },
      { title: '周转周期', ...year(['周转周期', r.cycleNumber, cycle, '天']) },
      { title: '出库量', ...year(['出库量', r.exWarehouse, count, '辆']) },
      {
        title: '过户量',
        tip: 0,
        ...year(['开票订单', r.transferAmount, count, '辆'], ['外票过户', r.extTransferAmount, count, '辆']),
      },
    ]
  }

export const MarketManage: StatBlock = {
  period: 'year',
  // The year goes as a number, so a startTime in 2024 sends 2024.
  ask: (q) => market.isMarketManagement({ ...q, yearTime: Number(q.startTime?.slice(0, 4)) }),
  view: view('inventoryNumber', (figure) => [
    { name: '平均周转周期', value: figure('平均周转周期') },
    { name: '本月出库量', value: figure('本月出库量') },
    { name: '本月过户量', value: figure('本月过户量'), tip: 0 },
  ]),
}

/** The charts reach from January to the chosen month. */
export const operateDataStatics: StatBlock = {
  period: 'month',
  // With May 2024 chosen, the request runs from 2024-01 to 2024-05.
  ask: (q) =>
    dealer.isManagement({
      ...q,
      yearStartTime: `${q.startTime?.slice(0, 4)}-01`,
      yearEndTime: String(q.endTime?.slice(0, 7)),
    }),
  view: view('inventoryAt', (figure) => [
    { name: '平均周转周期', value: figure('平均周转周期'), digits: 1 },
    { name: '出库量', value: figure('出库量') },
    { name: '过户量', value: figure('过户量'), tip: 0 },
  ]),
}
