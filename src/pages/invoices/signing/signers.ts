import type { ContractTemplate } from '@/api/signContract'

type Signed = Pick<ContractTemplate, 'id' | 'signatoryList'>

export const getSelectedContObjs = <T extends Signed>(templates: T[], chosen: string[]) =>
  templates.filter((template) => chosen.includes(template.id))

/** Who must sign the chosen contracts. */
export function getSigners(templates: Signed[] = [], chosen: string[] = []) {
  const selected = getSelectedContObjs(templates, chosen)
  return ['1', '2', '3', '4'].filter((party) => selected.some(({ signatoryList }) => signatoryList?.includes(party)))
}
