// The phone app's own Google sign-in: its shell asks the device's accounts, where a pop-up could not open.
import { inPhoneApp, phoneShell } from '../../../base/shells';

export interface GoogleTokens {
  readonly idToken?: string | null;
  readonly accessToken?: string | null;
}

interface AuthPlugin {
  signInWithGoogle(): Promise<{ readonly credential?: GoogleTokens | null }>;
  signOut(): Promise<unknown>;
}

export async function askPhoneForGoogle(): Promise<GoogleTokens> {
  const { credential } = await authPlugin().signInWithGoogle();
  if (!credential?.idToken) throw new Error('sem token do Google');
  return credential;
}

/** Else the phone would take the same Google account at the next sign-in, without asking. */
export async function signOutOfPhone(): Promise<void> {
  if (!inPhoneApp()) return;
  try {
    await authPlugin().signOut();
  } catch {
    // Who is signed in to the game is up to the backend.
  }
}

function authPlugin(): AuthPlugin {
  const plugin = phoneShell()?.Plugins?.FirebaseAuthentication;
  if (!plugin) throw new Error('the phone app has no sign-in plugin');
  return plugin as AuthPlugin;
}
