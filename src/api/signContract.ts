import { get, post } from '@/server/request'

type Text = string | null

/** A contract that the parties of an invoice sign on their own phones. */
export interface ContractTemplate {
  id: string
  templateName: string
  remark?: Text
  /** Who signs it: "1" the seller, "2" the buyer, "3" the seller's agent, "4" the buyer's agent. */
  signatoryList?: string[] | null
}
export const remoteAuthorization = post<{ marketId: string }, ContractTemplate[] | null>(
  '/signContract/remoteAuthorization',
)

/** Asks the parties to sign. The phones are those that get the messages. */
export interface SigningRequest {
  /** The invoice when it is saved with the request; null for a stored one. */
  invoiceData: object | null
  marketId: Text
  signatoryList: string[]
  isForceRemoteAuth: Text
  sceneType: Text
  authMethod: Text
  invoiceId: Text
  sellerPhone: Text
  buyerPhone: Text
  sellerAgentPhone: Text
  buyerAgentPhone: Text
  templateIdList: string[]
}
export const saveAuthInfo = post<SigningRequest>('/signContract/saveAuthInfo')

/** How far a signing has come. */
export interface Signing {
  invoiceRemoteAuthLists?: {
    /** Who: the codes of the templates. */
    authType: string
    /** "0" signed, "1" failed, "2" waiting. */
    signResult: string
    smsPhone?: Text
  }[]
  contractTemplateUrl?: Text
  signContractUrl?: Text
}
export const selectRemoteAuthInfo = get<Signing | null, [id: string]>('/signContract/selectRemoteAuthInfo')
