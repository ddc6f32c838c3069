// Accounts, played with the client's own library.
import { readFile, stat } from 'node:fs/promises';
import { join } from 'node:path';
import {
  createUserWithEmailAndPassword,
  deleteUser,
  GoogleAuthProvider,
  sendPasswordResetEmail,
  signInWithCredential,
  signInWithEmailAndPassword,
  updateProfile,
} from 'firebase/auth';
import { doc, getDoc } from 'firebase/firestore/lite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openDatabase } from '../store/database';
import { signingKey } from './signingKey';
import { type Device, password, root, startCloud, type TestCloud } from './testCloud';
import { Tokens } from './tokens';

/**
 * One server for all tests, so accounts and counted tries stay from one test to the next. That is
 * why each test signs up names of its own.
 */
let cloud: TestCloud;
beforeAll(async () => {
  cloud = await startCloud();
});
afterAll(() => cloud.stop());

const accounts = '/identitytoolkit.googleapis.com/v1/accounts:';

test('an account opens on every device, and survives a restart', async () => {
  const { auth, store, uid, write } = await cloud.signUp('Ana.Luz');
  const user = auth.currentUser;
  if (!user) throw new Error('nobody is signed in');
  // The name holds what must not stay as it is: spaces in front, a mark that turns the direction
  // of writing, a line break, and far too many letters.
  await updateProfile(user, { displayName: `  Ana\u202e\n👩‍🌾${'a'.repeat(100)}` });

  const phone = cloud.openDevice();
  const signedIn = await signInWithEmailAndPassword(phone.auth, ' ANA.luz@Example.com ', password);
  expect(signedIn.user).toMatchObject({ uid, email: 'ana.luz@example.com' });
  // Cut to 40 code points: 4 for `Ana` and the space, 3 for the joined emoji, and 33 letters.
  expect(signedIn.user.displayName).toBe(`Ana 👩‍🌾${'a'.repeat(33)}`);

  await write(`farms/${uid}`, { progress: 5 });
  await cloud.restart();
  // Forces a refresh with the token from before the restart. It works only if the server still
  // signs with the same key and still has the account.
  await user.getIdToken(true);
  expect((await getDoc(doc(store, 'farms', uid))).data()).toEqual({ progress: 5 });
});

test('what is refused comes as the error that the player is told of', async () => {
  await cloud.signUp('bia');
  // Gives back a function that waits for its device, so nothing is sent while the table below is
  // being built.
  const signUp =
    (email: string, secret: string) =>
    ({ auth }: Device) =>
      createUserWithEmailAndPassword(auth, email, secret);
  const signIn =
    (email: string, secret: string) =>
    ({ auth }: Device) =>
      signInWithEmailAndPassword(auth, email, secret);
  // The long address has 250 + 12 = 262 characters, above the limit of 254. The last two cases
  // call actions that the server has no entry for.
  const cases: readonly [code: string, action: (device: Device) => Promise<unknown>][] = [
    ['email-already-in-use', signUp('BIA@example.com', password)],
    ['weak-password', signUp('new@example.com', '12345')],
    ['missing-password', signUp('new@example.com', '')],
    ['invalid-email', signUp('new@example', password)],
    ['invalid-email', signUp(`${'a'.repeat(250)}@example.com`, password)],
    ['invalid-credential', signIn('bia@example.com', `${password}!`)],
    ['invalid-credential', signIn('nobody@example.com', password)],
    ['operation-not-allowed', ({ auth }) => sendPasswordResetEmail(auth, 'bia@example.com')],
    ['operation-not-allowed', ({ auth }) => signInWithCredential(auth, GoogleAuthProvider.credential('any'))],
  ];
  for (const [code, action] of cases) {
    // A fresh device for each case, so that no sign-in carries over. The code is also the message
    // that names the case when it fails.
    await expect(action(cloud.openDevice()), code).rejects.toMatchObject({ code: `auth/${code}` });
  }
});

test('nobody goes on guessing a password', async () => {
  const { email, auth } = await cloud.signUp('caio');
  const { email: other } = await cloud.signUp('davi');
  const guess = (secret: string): Promise<unknown> => signInWithEmailAndPassword(auth, email, secret);
  // Sent all at once, to show that the tries are counted before the passwords are compared. Ten
  // are allowed for one account from one network, so 2 of the 12 are turned away unread.
  const guesses = await Promise.allSettled(Array.from({ length: 12 }, (_, index) => guess(`guess ${index}`)));
  const codes = guesses.map(result => result.status === 'rejected' && result.reason.code);
  expect(codes.filter(code => code === 'auth/too-many-requests')).toHaveLength(2);
  // By now even the right password is refused, while the other account still opens from the same
  // network.
  await expect(guess(password)).rejects.toMatchObject({ code: 'auth/too-many-requests' });
  await signInWithEmailAndPassword(cloud.openDevice().auth, other, password);
});

test('nobody shuts another out by guessing', async () => {
  const { email } = await cloud.signUp('duda');
  const signIn = (secret: string, from: string) =>
    cloud.ask(`${accounts}signInWithPassword`, { email, password: secret }, undefined, from);
  // One more than the 100 tries that an account has in all. If each of them counted against the
  // account, the right password from the second network would be refused below.
  await Promise.all(Array.from({ length: 101 }, () => signIn('guess', '198.51.100.2')));
  expect(await signIn(password, '198.51.100.2')).toMatchObject({ status: 400 });
  expect(await signIn(password, '198.51.100.3')).toMatchObject({ status: 200 });
});

test('an account goes with all that is its own', async () => {
  const eva = await cloud.signUp('eva');
  const gil = await cloud.signUp('gil');
  await eva.write(`public/${eva.uid}`, { name: 'Sítio', at: 1 });
  // This request lies in Gil's folder but was written by Eva, so it has to be found by its writer.
  // The next one lies in her own folder and goes by its owner.
  await eva.write(`friends/${gil.uid}/req/${eva.uid}`, { fromName: 'Eva', ok: false });
  await gil.write(`friends/${eva.uid}/req/${gil.uid}`, { fromName: 'Gil', ok: false });

  const phone = cloud.openDevice();
  // The phone signs in before the account is deleted, so it holds a token whose hour isn't over.
  const { user } = await signInWithEmailAndPassword(phone.auth, eva.email, password);
  const token = await user.getIdToken();
  if (eva.auth.currentUser) await deleteUser(eva.auth.currentUser);

  expect((await getDoc(doc(gil.store, 'public', eva.uid))).exists()).toBe(false);
  expect((await getDoc(doc(gil.store, 'friends', gil.uid, 'req', eva.uid))).exists()).toBe(false);
  // The other device's token is good for an hour, but brings nothing back.
  const farm = { update: { name: `${root}/farms/${eva.uid}`, fields: {} } };
  const unknown = { status: 401, body: { error: { message: 'no such account' } } };
  expect(await cloud.ask(`/v1/${root}:commit`, { writes: [farm] }, token)).toMatchObject(unknown);
  await expect(getDoc(doc(phone.store, 'farms', eva.uid))).rejects.toMatchObject({
    code: 'unauthenticated',
    message: expect.stringContaining('no such account'),
  });
  // The refresh finds no account, and on that answer the client's library signs the phone out by
  // itself.
  await expect(user.getIdToken(true)).rejects.toMatchObject({ code: 'auth/user-token-expired' });
  expect(phone.auth.currentUser).toBeNull();
});

test('only tokens that this server has signed within the hour say who somebody is', async () => {
  const { uid, email, auth } = await cloud.signUp('hugo');
  const token = (await auth.currentUser?.getIdToken()) ?? '';
  // A second signer with the server's own key, read from its folder, so that the test can issue
  // tokens that fail for their age alone.
  const tokens = new Tokens(Buffer.from(await readFile(join(cloud.folder, 'signing.key'), 'utf8'), 'hex'));
  const [header = '', , signature = ''] = token.split('.');
  // The expiry lies far ahead, so that the forged token can fail only for its signature, which
  // belongs to other claims.
  const claims = Buffer.from(JSON.stringify({ sub: uid, email, exp: 1e12 })).toString('base64url');
  const unsigned = Buffer.from('{"alg":"none"}').toString('base64url');

  expect(tokens.readBearer(`Bearer ${token}`)).toEqual({ uid, email });
  // Each is wrong in one way. The old one was issued 3601 seconds ago, one second more than the
  // hour that it is good for.
  const refused = {
    forged: `${header}.${claims}.${signature}`,
    unsigned: `${unsigned}.${claims}.`,
    old: tokens.issue({ uid, email }, Date.now() - 3_601_000),
    foreign: new Tokens(Buffer.alloc(32)).issue({ uid, email }),
    none: 'owner',
  };
  // Each wrong token is tried in three places: at the reader itself, at the documents, which
  // answer 401, and at the accounts, which answer 400.
  for (const [name, wrong] of Object.entries(refused)) {
    expect(tokens.readBearer(`Bearer ${wrong}`), name).toBeUndefined();
    const names = { documents: [`${root}/farms/${uid}`] };
    expect(await cloud.ask(`/v1/${root}:batchGet`, names, wrong), name).toMatchObject({ status: 401 });
    expect(await cloud.ask(`${accounts}delete`, { idToken: wrong }), name).toMatchObject({ status: 400 });
  }
  // A device whose clock was set back still learns who is signed in.
  expect(await cloud.ask(`${accounts}lookup`, { idToken: refused.old })).toMatchObject({ status: 200 });
  expect(tokens.readBearer(undefined)).toBeUndefined();
  // Even a good token counts for nothing without the word `Bearer` before it.
  expect(tokens.readBearer(token)).toBeUndefined();
});

test('servers that start at once share one key, which nobody else can read', async () => {
  const database = await openDatabase({ folder: join(cloud.folder, 'shared') });
  // First with a folder that keeps the key, then without one, where the database keeps it.
  for (const folder of [join(cloud.folder, 'shared'), undefined]) {
    const keys = await Promise.all(Array.from({ length: 8 }, () => signingKey(database, folder)));
    // Compared as text, since a Set would take two buffers with the same bytes for different ones.
    expect(new Set(keys.map(key => key.toString('hex'))).size).toBe(1);
  }
  for (const file of ['signing.key', 'farms.db']) {
    // The mask leaves the permission bits of the mode: reading and writing for the owner, nothing
    // for anybody else.
    expect((await stat(join(cloud.folder, 'shared', file))).mode & 0o777).toBe(0o600);
  }
  await database.close();
});
