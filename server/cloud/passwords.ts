// Passwords are kept only as salted hashes that take time to compute.
import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';

/** Both in hexadecimal digits. */
export interface HashedPassword {
  readonly salt: string;
  readonly password: string;
}

/** Some 60 ms and 32 MB for each. */
const cost = { N: 2 ** 15, r: 8, p: 1, maxmem: 2 ** 26 } as const;
const hashBytes = 32;

export async function hashPassword(password: string): Promise<HashedPassword> {
  const salt = randomBytes(16).toString('hex');
  return { salt, password: await hash(password, salt) };
}

/** Takes the same time when there is nothing to compare with, so that nobody learns who has an account. */
export async function isPassword(password: string, stored: HashedPassword | undefined): Promise<boolean> {
  const given = await hash(password, stored?.salt ?? '');
  return stored !== undefined && timingSafeEqual(Buffer.from(given), Buffer.from(stored.password));
}

/** The same letters, however the keyboard has put their accents. */
function hash(password: string, salt: string): Promise<string> {
  return new Promise((resolve, reject) => {
    scrypt(password.normalize('NFC'), salt, hashBytes, cost, (error, key) =>
      error ? reject(error) : resolve(key.toString('hex')),
    );
  });
}
