import { makeUrlToHttps } from '@/common/texts'
import { useRecord } from '@/composables/useRecord'
import { config } from '@/config'
import { sharePicture } from '@/phone/messenger'
import { shopRole } from '@/session/shopRole'
import { logShare, newShare, sharedMarket } from '@/shared/sharing/newShare'
import { qrPicture } from '@/shared/sharing/qrPictures'
import { shopFace } from '@/shared/sharing/shopFace'
import { storedPicture, usePictures } from '@/shared/sharing/usePictures'

/** A page that is all one picture of the user's shop with its code. One share stands for the whole visit. */
export function useShopCode(page: 'poster' | 'code', query: () => string, block: () => HTMLElement) {
  const role = shopRole()?.role
  const shop = useRecord(async () => {
    const share = role && (await newShare({ pageName: 'index' }, { marketId: sharedMarket() }))
    const face = share && (await shopFace())
    if (!share || !face) return
    // What lies in the middle of the large code hides a part of it.
    const code = await qrPicture(share.code, undefined, page === 'code' ? 'H' : 'L')
    return { code: 200, message: '', result: { share, face, code } }
  })

  const { busy, save, share } = usePictures()
  const [name, logo] = page === 'poster' ? ['微店海报', 'shop_back.png'] : ['微店二维码', 'wshop_qr.png']
  const send = (to: 'chat' | 'moments') =>
    share(block, async (picture) => {
      const address = await storedPicture(picture)
      const { shareId } = shop.record!.share
      const logged = {
        shareId,
        title: page === 'poster' ? '海报详情' : name,
        logo: `${config.staticHost}microShop/${logo}`,
        linkTitle: name!,
        query: query(),
      }
      if (address && (await logShare(page, logged))) await sharePicture({ to, picture: makeUrlToHttps(address) })
    })
  return {
    hasShop: !!role,
    shop,
    busy,
    actions: [
      { text: '微信', run: () => send('chat') },
      { text: '朋友圈', run: () => send('moments') },
      { text: '保存至相册', main: true, run: () => save(block) },
    ],
  }
}
