// The programs that may hold the page: the phone app's shell and the desktop shell. Each leaves its object on the window.

/** What the phone app's shell injects into its pages. */
export interface PhoneShell {
  isNativePlatform?(): boolean;
  /** The registry of the shell's plugins by name. */
  readonly Plugins?: Readonly<Record<string, unknown>>;
}

export interface DesktopShell {
  activateAchievement?(id: string): void;
  /** Signs in with Google in the computer's own browser. */
  googleLogin?(): Promise<{ readonly idToken: string; readonly accessToken?: string }>;
}

interface ShellWindow {
  readonly Capacitor?: PhoneShell;
  readonly __desktop?: DesktopShell;
}

export function phoneShell(): PhoneShell | undefined {
  return (globalThis as ShellWindow).Capacitor;
}

/** The page runs in the installed phone app, not in a browser. */
export function inPhoneApp(): boolean {
  return phoneShell()?.isNativePlatform?.() === true;
}

export function desktopShell(): DesktopShell | undefined {
  return (globalThis as ShellWindow).__desktop;
}
