// The backend's own library and all that is asked of it. It is large: only who is signed in, or is about to be, gets it.
import { getApp, getApps, initializeApp } from 'firebase/app';
import {
  type Auth,
  browserLocalPersistence,
  browserPopupRedirectResolver,
  connectAuthEmulator,
  createUserWithEmailAndPassword,
  GoogleAuthProvider,
  indexedDBLocalPersistence,
  initializeAuth,
  onAuthStateChanged,
  sendPasswordResetEmail,
  signInWithCredential,
  signInWithEmailAndPassword,
  signInWithPopup,
  signOut,
  type User,
  updateProfile,
} from 'firebase/auth';
import {
  collection,
  type DocumentData,
  deleteDoc,
  doc,
  type Firestore,
  getDoc,
  getDocs,
  initializeFirestore,
  setDoc,
  setLogLevel,
} from 'firebase/firestore/lite';
import { parseJson, readText } from '../../../base/records';
import { desktopShell, inPhoneApp } from '../../../base/shells';
import type { CloudUser, FarmCloud, FriendRequest, StoredFarm } from '../save/farmSources';
import type { FarmState } from '../save/state';
import { backendError } from './authMessages';
import { type BackendSettings, isOwnServer } from './backend';
import { askPhoneForGoogle, type GoogleTokens, signOutOfPhone } from './nativeSignIn';

/** All that needs the library; `startCloud` and what needs none stand in farmCloud.ts. */
export type CloudLibrary = Omit<
  FarmCloud,
  'cloudOn' | 'startCloud' | 'needsSignIn' | 'authMsg' | 'idToken' | 'listPublic' | 'findPublic'
> & {
  /**
   * Null also while the library is still finding out who was signed in here.
   */
  currentUser(): CloudUser | null;
  /** Another one where the last was refused. */
  idToken(isRefused?: boolean): Promise<string>;
  /** Calls as soon as it is sure who is signed in, and whenever that changes. */
  watchUser(listener: () => void): void;
};

export function openLibrary(settings: BackendSettings): CloudLibrary {
  // An app that is already there is used again, since `initializeApp` throws when the same name
  // comes with other settings.
  const app = getApps().length > 0 ? getApp() : initializeApp(settings);
  const ownServer = isOwnServer();
  // The game's own server is reached at the page's own host and port, encrypted only if the page
  // is. Otherwise the library keeps its default address.
  const place = ownServer ? { host: location.host, ssl: location.protocol === 'https:' } : {};
  const store = initializeFirestore(app, place);
  // Who calls hears of failures. The library would write each of them out, with the whole farm that it carried.
  setLogLevel('silent');
  // The library takes the first of the two storages that works in this browser. The popup resolver
  // is only given where `signGoogle` gets as far as a popup of the browser.
  const auth = initializeAuth(app, {
    persistence: [indexedDBLocalPersistence, browserLocalPersistence],
    popupRedirectResolver: ownServer || inPhoneApp() ? undefined : browserPopupRedirectResolver,
  });
  // Has to come before the first call to `auth`: the library refuses to change the address once it
  // has been used.
  if (ownServer) connectAuthEmulator(auth, location.origin, { disableWarnings: true });
  // The calls hold `auth` and `store` by closure and never use `this`, so farmCloud.ts can take
  // single ones out of the object and call them bare.
  return { ...accountCalls(auth), ...farmCalls(store), ...postCalls(store) };
}

function accountCalls(auth: Auth) {
  return {
    currentUser: () => auth.currentUser && readUser(auth.currentUser),
    watchUser(listener: () => void): void {
      onAuthStateChanged(auth, listener);
    },
    // Waits until the library has restored the account from the browser's storage; right after
    // loading, `currentUser` is null even for a player who is signed in. With `isRefused` a new
    // token is fetched although the old one hasn't run out, which `ask` in farmCloud.ts needs
    // before its second try.
    async idToken(isRefused = false): Promise<string> {
      await auth.authStateReady();
      if (!auth.currentUser) throw backendError('auth/no-current-user');
      return auth.currentUser.getIdToken(isRefused);
    },
    // The order matters: the own server has no Google sign-in and refuses at once, with a code
    // that `authMsg` can put into words. The desktop shell and the phone app fetch the tokens
    // outside the page, and only a plain browser opens a popup.
    async signGoogle(): Promise<unknown> {
      if (isOwnServer()) throw backendError('auth/operation-not-allowed');
      const askDesktop = desktopShell()?.googleLogin;
      if (askDesktop) return signInWithGoogleTokens(auth, await askDesktop());
      if (inPhoneApp()) return signInWithGoogleTokens(auth, await askPhoneForGoogle());
      return signInWithPopup(auth, new GoogleAuthProvider());
    },
    signEmail: (email: string, password: string) => signInWithEmailAndPassword(auth, email.trim(), password),
    // The library reports the new account as soon as it is created, before the name is set. That
    // is why farmCloud.ts holds its listeners back until this whole promise has settled.
    async signUpEmail(email: string, password: string, name: string): Promise<void> {
      const { user } = await createUserWithEmailAndPassword(auth, email.trim(), password);
      const displayName = name.trim();
      if (!displayName) return;
      // The account is there: without its name the player is called after his e-mail.
      await updateProfile(user, { displayName }).catch(error => console.warn('nome da conta', error));
    },
    resetPass: (email: string) => sendPasswordResetEmail(auth, email.trim()),
    async signOutFarm(): Promise<void> {
      // The phone comes first: if this rejects, the library's own session stays, and farmCloud.ts
      // remembers the player again.
      await signOutOfPhone();
      await signOut(auth);
    },
  };
}

function signInWithGoogleTokens(auth: Auth, { idToken, accessToken }: GoogleTokens): Promise<unknown> {
  return signInWithCredential(auth, GoogleAuthProvider.credential(idToken, accessToken));
}

function readUser({ uid, displayName, email }: User): CloudUser {
  return { uid, name: displayName || email?.split('@', 1)[0] || '', email: email ?? '' };
}

/** The account's own farm, and the copy of it that everybody may see. */
function farmCalls(store: Firestore) {
  return {
    async loadCloudFarm(uid: string): Promise<StoredFarm | null> {
      return readFarm((await getDoc(doc(store, 'farms', uid))).data(), '');
    },
    // Replaces the whole document. The state goes in as one JSON text, which `readFarm` parses
    // again.
    saveCloudFarm: (user: CloudUser, name: string, state: FarmState, progress: number) =>
      setDoc(doc(store, 'farms', user.uid), {
        name,
        email: user.email,
        data: JSON.stringify(state),
        progress,
        at: Date.now(),
      }),
    deleteCloudFarm: (uid: string) => deleteDoc(doc(store, 'farms', uid)),

    async loadPublic(uid: string): Promise<StoredFarm | null> {
      return readFarm((await getDoc(doc(store, 'public', uid))).data(), 'Fazenda');
    },
    // Everybody may read this copy, so it carries the owner's name but not his e-mail. Coins are
    // cut to whole ones, 12.7 to 12, and a missing wish becomes null because the store rejects
    // undefined fields.
    savePublic: (user: CloudUser, name: string, state: FarmState) =>
      setDoc(doc(store, 'public', user.uid), {
        name,
        owner: user.name,
        data: JSON.stringify(state),
        coins: Math.floor(state.coins || 0),
        zones: state.zones.length,
        helpers: state.helpers || 0,
        wish: state.wish ?? null,
        at: Date.now(),
      }),
  };
}

/** Nothing where no farm is kept, or none that can be read. */
function readFarm(fields: DocumentData | undefined, namelessName: string): StoredFarm | null {
  // Without a document `fields` is undefined and the result null. A document without a text in
  // `data` is read as `{}`, an empty state and not a missing farm.
  const state = fields && parseJson(readText(fields.data) ?? '{}');
  return state ? { name: readText(fields.name) || namelessName, state } : null;
}

/** What players send each other: gifts, and requests to be friends. */
function postCalls(store: Firestore) {
  return {
    // The document is named after sender and day, so a second gift to the same player on one day
    // replaces the first. The day is counted in UTC: at 22:00 three hours behind it, the next one
    // has begun. Without `res` the amount is left out too.
    sendCloudGift(to: string, from: CloudUser, fromName: string, res: string | undefined, n: number) {
      const at = Date.now();
      const day = new Date(at).toISOString().slice(0, 10);
      const gift = { from: from.uid, fromName, day, at, ...(res && { res, n }) };
      return setDoc(doc(store, 'gifts', to, 'box', `${from.uid}_${day}`), gift);
    },
    // Gifts are deleted only after `keep` has answered yes; if it says no or throws, they stay in
    // the box for the next call. A deletion that fails is passed over, and that gift will be
    // handed out again.
    async takeGifts(uid: string, keep: Parameters<FarmCloud['takeGifts']>[1]): Promise<void> {
      const { docs } = await getDocs(collection(store, 'gifts', uid, 'box'));
      const gifts = docs.map(gift => ({ ...gift.data(), id: gift.id }));
      if (docs.length > 0 && (await keep(gifts))) await Promise.allSettled(docs.map(({ ref }) => deleteDoc(ref)));
    },
    // A request has no field for its sender: the document's id is his uid, as `sendFriendReq`
    // writes it. So each sender has at most one request per player, and a later one replaces it.
    async listFriendReqs(uid: string): Promise<FriendRequest[]> {
      const { docs } = await getDocs(collection(store, 'friends', uid, 'req'));
      return docs.map(request => {
        const { fromName, ok } = request.data();
        return { from: request.id, fromName: readText(fromName) || 'Fazenda', ok: Boolean(ok) };
      });
    },
    sendFriendReq: (to: string, from: CloudUser, fromName: string, ok: boolean) =>
      setDoc(doc(store, 'friends', to, 'req', from.uid), { fromName, ok, at: Date.now() }),
    delFriendReq: (uid: string, from: string) => deleteDoc(doc(store, 'friends', uid, 'req', from)),
  };
}
