// The signed tokens by which a signed-in player is known.

export interface Bearer {
  readonly uid: string;
  readonly email: string;
}

/** Whom the `Authorization` header names; nothing when it is missing, forged or too old. */
export type ReadBearer = (authorization: string | undefined) => Bearer | undefined;
