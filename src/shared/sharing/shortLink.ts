import { shortUrlUp } from '@/api/wechatUser'

/** Keeps a share record on the server under its share id. */
export const shortSaveUrl = (shortId: string, shortContent: string) =>
  shortUrlUp({ shortId, shortContent }).then(
    () => {},
    () => {},
  )
