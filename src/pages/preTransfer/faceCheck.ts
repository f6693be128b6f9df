import { faceVerify, faceVerifyMany } from '@/api/verify'
import { goBack, toast } from '@/frame'
import { faceCheck } from '@/phone/faceCheck'
import { accessKeySign } from '@/server/signs'
import { getMarketIdGlo } from '@/session/power'

/** The live face check of a pre-transfer seller. The server has the last word, whatever the phone saw. */
export async function startAliAuth(
  invoiceId: string,
  certName: string,
  certNo: string,
  givenMarket?: string | null,
  isSeen = () => true,
) {
  try {
    const marketId = getMarketIdGlo(givenMarket)
    const metaInfo = await faceCheck.getMetaInfo()
    const start = await faceVerify({ sign: accessKeySign(), metaInfo, certName, certNo, invoiceId, marketId })
    if (start?.code !== 200) return void (start && toast(start.message))
    const { certifyId } = start.result
    const seen = await faceCheck.verify(certifyId)
    if (seen?.code !== 1000) toast('认证失败')
    const verdict = await faceVerifyMany({ sign: accessKeySign(), invoiceId, certifyId, marketId })
    if (!verdict) return
    if (verdict.code !== 200) return toast(verdict.message)
    if (isSeen()) await goBack()
    toast('认证成功')
  } catch (error) {
    console.debug(error)
    toast('认证失败')
  }
}
