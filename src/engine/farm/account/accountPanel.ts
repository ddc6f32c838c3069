// The panel where players sign in and sign up.
import { desktopShell } from '../../base/shells';
import { errorCode } from '../core/cloud/authMessages';
import { isOwnServer } from '../core/cloud/backend';
import { accountSettled, askWhereFarmBelongs } from '../core/save/accountFarm';
import type { CloudUser, FarmCloud } from '../core/save/farmSources';
import { session, signedIn } from '../core/save/session';
import { byId, element, togglePanel } from '../front/hud';
import { typedText } from '../front/newFarms';

const buttons = ['accG', 'accIn2', 'accUp', 'accForgot'];

/** Opens it, and says above the fields why. Who is signed in only has to say where his farm belongs. */
export function openAccountPanel(reason = ''): void {
  if (signedIn()) {
    askWhereFarmBelongs();
    return;
  }
  for (const id of ['setp', 'sFarmsP', 'giftp', 'gsP']) togglePanel(id, false);
  const line = element('accMsg');
  line.textContent = reason;
  line.style.color = '';
  const known = session.visitorUser ?? session.cloudUser;
  if (known) welcomeBack(known);
  togglePanel('accP', true);
}

/** The accounts may have been lost: then he begins anew there, and his farm comes along. */
function welcomeBack({ email, name }: CloudUser): void {
  element('accWhy').textContent =
    'Entre de novo. Se a senha não valer mais, crie a conta outra vez com o mesmo e-mail: sua fazenda vai junto.';
  fillIn('accMail', email);
  fillIn('accName', name);
}

/** What he has typed stays. */
function fillIn(id: string, text: string): void {
  const field = byId(id);
  if (field instanceof HTMLInputElement) field.value ||= text;
}

/** Connects its buttons; once, when the page stands. */
export function wireAccountPanel(): void {
  // The game's own server knows no Google accounts.
  for (const part of [element('accG'), element('accOr')]) part.hidden = isOwnServer();

  element('accForm').addEventListener('submit', event => {
    event.preventDefault();
    runAccountAction(cloud => cloud.signEmail(typedText('accMail'), password()));
  });
  element('accUp').addEventListener('click', () => {
    runAccountAction(cloud => cloud.signUpEmail(typedText('accMail'), password(), typedText('accName')));
  });
  element('accG').addEventListener('click', () => {
    runAccountAction(cloud => cloud.signGoogle());
    if (desktopShell()?.googleLogin) {
      showAccountMessage('Abri o navegador: entre com o Google lá e volte para o jogo', true);
    }
  });
  element('accForgot').addEventListener('click', () => {
    if (typedText('accMail')) askForPassword();
    else showAccountMessage('Digite o e-mail primeiro', false);
  });
}

function askForPassword(): void {
  const askForMail = (cloud: FarmCloud) => cloud.resetPass(typedText('accMail'));
  const noMail = '📭 Aqui ainda não dá para trocar a senha por e-mail';
  runAccountAction(askForMail, '📧 Mandei um e-mail para trocar a senha', noMail);
}

function showAccountMessage(text: string, ok: boolean): void {
  const line = element('accMsg');
  line.textContent = text;
  line.style.color = ok ? '#2a7a2a' : '#b8302a';
}

/**
 * One at a time: the buttons wait for its end, and for the farm that comes with another account. `notOffered` is told where
 * there is no such thing.
 */
async function runAccountAction(
  action: (cloud: FarmCloud) => Promise<unknown>,
  success = '',
  notOffered?: string,
): Promise<void> {
  const cloud = session.cloudModule;
  if (!cloud || isBusy()) return;
  setBusy(true);
  showAccountMessage('…', true);
  try {
    await action(cloud);
    await accountSettled();
    // The next page goes on from here.
    if (session.leaving) return;
    showAccountMessage(success, true);
    // The farm was his already, and goes on.
    if (signedIn()) togglePanel('accP', false);
  } catch (error) {
    const isOffered = errorCode(error) !== 'auth/operation-not-allowed';
    showAccountMessage((!isOffered && notOffered) || cloud.authMsg(error), false);
  }
  setBusy(false);
}

function isBusy(): boolean {
  return (element('accIn2') as HTMLButtonElement).disabled;
}

function setBusy(busy: boolean): void {
  for (const id of buttons) (element(id) as HTMLButtonElement).disabled = busy;
}

/** As it was typed: blanks belong to it. */
function password(): string {
  const field = byId('accPass');
  return field instanceof HTMLInputElement ? field.value : '';
}
