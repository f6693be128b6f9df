import type { Inspection } from '@/api/testing'
import { webAddress } from '@/common/webAddress'
import type { Action } from '@/composables/useActions'
import { goWindow } from '@/frame'
import { openLink } from '@/phone/links'
import { openReportByUrl } from '@/shared/documents/openReport'

import { openUploaded } from './decisions'
import { continueOrder, openCancel } from './inspectionRun'
import { isUploaded } from './orderCodes'
import { mayDo, type Operation } from './orderRights'

/** Outside companies leave the address of their report in the order. */
function openReport(order: Inspection) {
  if (isUploaded(order)) return openUploaded(order)
  const { testingCompany, testingUrl, orderSn } = order
  const address = webAddress(testingUrl)
  if (testingCompany === '1' && orderSn) return goWindow('/pages/testing/testingInfo/testingInfo', { orderSn })
  if (address && (testingCompany === '4' || (['3', '5'].includes(testingCompany) && orderSn))) return openLink(address)
  return openReportByUrl(testingCompany === 'B' ? address : '')
}

/** What an inspector does with an order. His tab leaves going on with one to the page. */
export function inspectorActions(tab = false): Action<Inspection>[] {
  const may = (operation: Operation) => (order: Inspection) => mayDo('inspector', order, operation)
  return [
    {
      text: '取消订单',
      when: may('cancel'),
      question: () => ({ title: '取消订单', text: '是否取消订单' }),
      run: openCancel,
    },
    { text: '查看报告', when: may('lookReport'), run: openReport },
    {
      text: '重新检测',
      when: may('applyTesting'),
      question: () => ({ title: '重新检测', text: '是否重新检测' }),
      run: ({ id }) => goWindow('/pages/merchantMembers/newAddOrderPage', { id, placeOrder: 1 }),
    },
    { text: '继续检测', main: true, who: () => !tab, when: may('continue'), run: continueOrder },
    { text: '开始检测', main: true, when: may('startTesting'), run: continueOrder },
  ]
}
