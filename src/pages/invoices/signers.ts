/** A contract that is signed remotely. */
export interface ContractTemplate {
  id: string
  /** "1" seller, "2" buyer, "3" seller's agent, "4" buyer's agent. */
  signatoryList: string[]
  [field: string]: unknown
}

export const getSelectedContObjs = (templates: ContractTemplate[], chosen: string[]) =>
  templates.filter((template) => chosen.includes(template.id))

/** Who must sign the chosen contracts. */
export function getSigners(templates: ContractTemplate[] = [], chosen: string[] = []) {
  const selected = getSelectedContObjs(templates, chosen)
  return ['1', '2', '3', '4'].filter((party) => selected.some(({ signatoryList }) => signatoryList?.includes(party)))
}
