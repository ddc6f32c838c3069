// Signing up, signing in, and what a player may change of his account.
import { Attempts, networkOf } from '../attempts';
import { readName } from '../farms/values';
import { type Answer, type Ask, type Route, readJson } from '../http';
import type { Database } from '../store/database';
import { type Account, createAccount, deleteAccount, findAccount, nameAccount } from './accounts';
import { hashPassword, isPassword } from './passwords';
import { refusal } from './refusal';
import { type Bearer, type Tokens, tokenLife } from './tokens';

/**
 * The action's name follows the colon, so cutting off this prefix by its length leaves `signUp` of
 * a path that ends in `accounts:signUp`.
 */
const accountsPath = '/identitytoolkit.googleapis.com/v1/accounts:';
const tokenPath = '/securetoken.googleapis.com/v1/token';

const longestBody = 20_000;
const shortestPassword = 6;
const longestEmail = 254;

/** Each within a quarter of an hour. */
const mostTries = { ofAccountFromNetwork: 10, ofAccount: 100, fromNetwork: 100, newAccounts: 100 } as const;

/** Milliseconds. */
const oldestLookedUp = 30 * 86_400_000;

type Body = Readonly<Record<string, unknown>>;

/**
 * The counters live in memory as long as these routes do, so after a restart they begin from
 * nothing. Two of them have the network as their key, and each keeps its own count of it.
 */
export function accountRoutes(database: Database, tokens: Tokens): readonly Route[] {
  const triesOfAccountFromNetwork = new Attempts(mostTries.ofAccountFromNetwork);
  const triesOfAccount = new Attempts(mostTries.ofAccount);
  const triesFromNetwork = new Attempts(mostTries.fromNetwork);
  const newAccounts = new Attempts(mostTries.newAccounts);

  // The form is checked first, so a mistyped address or a short password costs no try. What passes
  // is counted before the slow hashing and stays counted, even when the e-mail turns out to be
  // taken.
  async function signUp(body: Body, ask: Ask): Promise<unknown> {
    const email = readEmail(body.email);
    const password = readPassword(body.password);
    if (password.length < shortestPassword) throw refusal(400, 'WEAK_PASSWORD');
    if (!newAccounts.begin(networkOf(ask.address))) throw refusal(400, 'TOO_MANY_ATTEMPTS_TRY_LATER');
    // The insert itself finds out whether the address is free: of two sign-ups at once with one
    // address, one gets nothing back and is refused.
    const account = await createAccount(database, email, await hashPassword(password));
    if (!account) throw refusal(400, 'EMAIL_EXISTS');
    return signedIn(account);
  }

  async function signIn(body: Body, ask: Ask): Promise<unknown> {
    const email = readEmail(body.email);
    const password = readPassword(body.password);
    const network = networkOf(ask.address);
    // The order matters, since `every` stops at the first counter that refuses. Of 101 guesses by
    // one network at one account, ten get as far as the account's own counter, which has room for
    // 100.
    const counts = [
      [triesFromNetwork, network],
      [triesOfAccountFromNetwork, `${email} ${network}`],
      [triesOfAccount, email],
    ] as const;
    // Counted before the slow comparison, so that trying many at once doesn't help. What is refused to one network counts
    // no further: else anybody could shut a player out.
    if (!counts.every(([tries, key]) => tries.begin(key))) throw refusal(400, 'TOO_MANY_ATTEMPTS_TRY_LATER');
    const account = await findAccount(database, 'email', email);
    // A wrong password and an unknown address get the same answer. The comparison runs even when
    // no account was found.
    if (!(await isPassword(password, account)) || !account) throw refusal(400, 'INVALID_LOGIN_CREDENTIALS');
    // Takes back this one try, not the failures before it: nine wrong guesses and then the right
    // password leave the count at nine.
    for (const [tries, key] of counts) tries.forgive(key);
    return signedIn(account);
  }

  function signedIn(account: Account): unknown {
    return {
      idToken: tokens.issue(account),
      refreshToken: `${account.uid}.${tokens.sign(sessionOf(account))}`,
      expiresIn: String(tokenLife),
      localId: account.uid,
      email: account.email,
      registered: true,
    };
  }

  async function refresh(ask: Ask): Promise<unknown> {
    const token = new URLSearchParams(await ask.readText(longestBody)).get('refresh_token') ?? '';
    const [uid = '', signature = ''] = token.split('.');
    const account = await findAccount(database, 'uid', uid);
    // On these answers the client signs out.
    if (!account) throw refusal(400, 'USER_NOT_FOUND');
    // The signed text is built again from the stored account, so a session needs no record of its
    // own.
    if (!tokens.isSigned(sessionOf(account), signature)) throw refusal(400, 'TOKEN_EXPIRED');
    const idToken = tokens.issue(account);
    return {
      access_token: idToken,
      id_token: idToken,
      refresh_token: token,
      expires_in: String(tokenLife),
      token_type: 'Bearer',
      user_id: account.uid,
    };
  }

  // Judges the token by a clock set back 30 days, but answers from the stored account, so a
  // deleted one isn't found.
  async function lookUp({ idToken }: Body): Promise<unknown> {
    // After its clock was set back, a device takes an old token for a good one. It would sign the player out.
    const bearer = tokens.read(idToken, Date.now() - oldestLookedUp);
    const account = bearer && (await findAccount(database, 'uid', bearer.uid));
    if (!account) throw refusal(400, 'USER_NOT_FOUND');
    return { users: [profile(account)] };
  }

  async function update(body: Body): Promise<unknown> {
    const { uid } = bearerOf(body);
    // Refused even beside a good name, or the client would take the password or e-mail for changed
    // too.
    if (typeof body.displayName !== 'string' || 'password' in body || 'email' in body) {
      throw refusal(400, 'OPERATION_NOT_ALLOWED');
    }
    const account = await nameAccount(database, uid, readName(body.displayName));
    if (!account) throw refusal(400, 'USER_NOT_FOUND');
    return profile(account);
  }

  async function remove(body: Body): Promise<unknown> {
    await deleteAccount(database, bearerOf(body));
    return {};
  }

  function bearerOf({ idToken }: Body): Bearer {
    const bearer = tokens.read(idToken);
    if (!bearer) throw refusal(400, 'INVALID_ID_TOKEN');
    return bearer;
  }

  // A Map, because the names come from the path: on a plain object, `constructor` would be found
  // as well.
  const actions = new Map<string, (body: Body, ask: Ask) => Promise<unknown>>([
    ['signUp', signUp],
    ['signInWithPassword', signIn],
    ['lookup', lookUp],
    ['update', update],
    ['delete', remove],
  ]);

  return [
    ask => {
      if (ask.method !== 'POST') return undefined;
      // Goes before the other actions because its body is a form, not JSON.
      if (ask.path === tokenPath) return answer(refresh(ask));
      if (!ask.path.startsWith(accountsPath)) return undefined;
      const action = actions.get(ask.path.slice(accountsPath.length));
      // Nobody here sends e-mails or knows the accounts of other services.
      if (!action) return Promise.reject(refusal(400, 'OPERATION_NOT_ALLOWED'));
      return answer(readJson(ask, longestBody).then(body => action(body, ask)));
    },
  ];
}

async function answer(body: Promise<unknown>): Promise<Answer> {
  return { status: 200, body: await body };
}

/** What a refresh token proves. It is good as long as the account, its password and the server's key are the same. */
function sessionOf({ uid, salt }: Account): string {
  return `session ${uid} ${salt}`;
}

function profile({ uid, email, name, created }: Account): unknown {
  return {
    localId: uid,
    email,
    displayName: name,
    createdAt: String(created),
    providerUserInfo: [{ providerId: 'password', rawId: email, email, displayName: name }],
  };
}

/** One account for each address, however it is typed. */
function readEmail(value: unknown): string {
  const email = typeof value === 'string' ? value.trim().toLowerCase() : '';
  if (email.length > longestEmail || !/^[^\s\p{C}"\\<>@]+@[^\s\p{C}"\\<>@]+\.[^\s\p{C}"\\<>@.]+$/u.test(email)) {
    throw refusal(400, 'INVALID_EMAIL');
  }
  return email;
}

function readPassword(value: unknown): string {
  if (typeof value !== 'string' || value === '') throw refusal(400, 'MISSING_PASSWORD');
  return value;
}
