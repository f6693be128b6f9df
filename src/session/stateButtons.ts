import { btnQx, currentPower, type RoleCode } from './power'

/** What some roles may do with a record, by its state. */
export interface StateRule {
  role: readonly RoleCode[]
  stateTypeList: readonly {
    nowSign: string
    /** The state's sub-kind; "none" for a record without one. */
    nowSignType: string
    operation: readonly string[]
  }[]
}

/**
 * True when the first rule for the user's role offers the operation in this state and he holds its button permission.
 * @param kind the state's sub-kind; when absent, those of all sub-kinds count
 */
export function PROMISSTION(
  rules: readonly StateRule[],
  prefix: string,
  state: string,
  operation: string,
  kind?: string | null,
): boolean {
  const rule = rules.find(({ role }) => role.some(currentPower))
  if (!rule || !btnQx(prefix + operation)) return false
  return rule.stateTypeList.some(
    (entry) => entry.nowSign === state && (!kind || entry.nowSignType === kind) && entry.operation.includes(operation),
  )
}
