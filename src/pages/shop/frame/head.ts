/** Where bars stay that scroll under a page's own head. */
export const UNDER_HEAD = { top: 'calc(var(--status-bar) + 88 * var(--rpx))' }
