import type { User } from './records/users'

/** What the app asks for. */
export interface Ask {
  /** Who is signed in. */
  user: User
  /** The body; of a GET its query, of an upload its text fields. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- the app may send anything
  body: any
  /** What stands in the path: `:id` is `params.id`. */
  params: Record<string, string>
  files: File[]
  header: (name: string) => string
}

/** Gives the `result` of the answer, or refuses. */
export type Handler = (ask: Ask) => unknown

/** Ends a handler with a refusal: an answer with another code than 200. */
export function refuse(message: string, code = 500): never {
  throw new Refusal(message, code)
}
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code: number,
  ) {
    super(message)
  }
}

/** A result with a text for the user beside it. */
export const told = (message: string, result: unknown = null, code = 200) => new Told(message, result, code)
export class Told {
  constructor(
    readonly message: string,
    readonly result: unknown,
    readonly code: number,
  ) {}
}
