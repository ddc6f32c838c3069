// The signed tokens by which a signed-in player is known.
import { createHmac, timingSafeEqual } from 'node:crypto';
import { isRecord } from '../../src/engine/base/records';

export interface Bearer {
  readonly uid: string;
  readonly email: string;
}

/** Whom the `Authorization` header names; nothing when it is missing, forged or too old. */
export type ReadBearer = (authorization: string | undefined) => Bearer | undefined;

/** Seconds. */
export const tokenLife = 3600;

/**
 * `encode` is a function declaration and therefore hoisted, so it can be called here, above its
 * own place.
 */
const header = encode({ alg: 'HS256', typ: 'JWT' });

export class Tokens {
  constructor(private readonly key: Buffer) {}

  /** Says for an hour who somebody is. */
  issue({ uid, email }: Bearer, now = Date.now()): string {
    // JWT times are whole seconds: a token issued at 10,500 ms has `iat` 10 and `exp` 3610.
    const issued = Math.floor(now / 1000);
    const text = `${header}.${encode({
      sub: uid,
      user_id: uid,
      email,
      auth_time: issued,
      iat: issued,
      exp: issued + tokenLife,
      firebase: { sign_in_provider: 'password' },
    })}`;
    return `${text}.${this.sign(text)}`;
  }

  read(token: unknown, now = Date.now()): Bearer | undefined {
    if (typeof token !== 'string') return undefined;
    // Base64url has no dots, so the last one parts the text from its signature. Without a dot
    // `end` is -1, and the check of the header fails, as it demands one.
    const end = token.lastIndexOf('.');
    const text = token.slice(0, end);
    // The signature is checked before the claims are parsed: `JSON.parse` throws on malformed
    // text, and so it meets only text signed with this key.
    if (!text.startsWith(`${header}.`) || !this.isSigned(text, token.slice(end + 1))) return undefined;
    const claims: unknown = JSON.parse(Buffer.from(text.slice(header.length + 1), 'base64url').toString());
    // With `exp` 3610 the token holds at 3,609,999 ms and is refused from 3,610,000 on.
    if (!isRecord(claims) || Number(claims.exp) * 1000 <= now) return undefined;
    return { uid: String(claims.sub), email: String(claims.email) };
  }

  /**
   * As an arrow function in a field it keeps its `this` when it is handed on alone as a
   * `ReadBearer`.
   */
  readonly readBearer: ReadBearer = authorization =>
    authorization?.startsWith('Bearer ') ? this.read(authorization.slice('Bearer '.length)) : undefined;

  sign(text: string): string {
    return createHmac('sha256', this.key).update(text).digest('base64url');
  }

  isSigned(text: string, signature: string): boolean {
    const expected = Buffer.from(this.sign(text));
    const given = Buffer.from(signature);
    // `timingSafeEqual` throws when the lengths differ, so they are compared first.
    return given.length === expected.length && timingSafeEqual(given, expected);
  }
}

function encode(value: object): string {
  return Buffer.from(JSON.stringify(value)).toString('base64url');
}
