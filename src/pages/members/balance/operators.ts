import { somePower } from '@/session/power'

/** The owner of a merchant's or agency's account decides who pays from its balance. */
export const mayGrant = () => somePower('merchan', 'agency')
