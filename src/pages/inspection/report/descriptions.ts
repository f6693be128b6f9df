/** The texts of a report by their codes. The market writes the second sign of "动力" with a character of its own. */
export const DESCRIPTIONS: Record<string, string> = {
  2: '车况概述',
  3: '外观描述',
  4: '内饰描述',
  5: '骨架描述',
  6: '电器描述',
  7: '动\u2F12描述',
  10: '其他描述',
}
