/** Names of the inspection kinds. */
export const testingNameState: Record<string, string> = {
  1: '一次检',
  2: '初检',
  3: '复检',
  4: '阳光包检',
  5: '新三包检',
  6: '性能检',
  7: '基础检',
  8: '标准检',
  9: '专业检',
  10: '延保检',
  11: '三非检',
  12: '精细检',
  13: '豪车检测',
  14: '事故排查检',
  15: '豪车事故检',
  16: '深度检',
  17: '全车精细检普通版',
  18: '全车精细检增强版',
  19: '豪车检',
  20: '超豪车检',
  21: '基础检',
  22: '质保检',
  23: '深度检',
}

type Badge = 'in' | 'out' | 'success' | 'warn' | 'cancel' | 'none'
const shown = (
  carListName: string,
  carListBadge: Badge,
  testListBadge: Badge | null = carListBadge,
  name = carListName,
) => ({
  carListName,
  carListClass: `car-state-${carListBadge}`,
  testListName: testListBadge && name,
  testListClass: testListBadge && `car-state-${testListBadge}`,
})

/** How car lists and inspection lists show a result. */
export const testingResultState: Record<string, ReturnType<typeof shown>> = {
  0: shown('检测中', 'in'),
  1: shown('待检测', 'out', 'none'),
  2: shown('认证车', 'success', 'success', '通过'),
  3: shown('不通过', 'warn'),
  4: shown('取消', 'cancel'),
  5: shown('超期', 'cancel'),
  6: shown('未检测', 'none', null),
  7: shown('待审核', 'none'),
  8: shown('审核驳回', 'cancel'),
  9: shown('待分配', 'cancel'),
}
