// What the player is told when signing in, signing up or the like has failed.

const wrongPassword = 'E-mail ou senha errados';

const messages: ReadonlyMap<string, string> = new Map([
  ['auth/invalid-email', 'E-mail inválido'],
  ['auth/missing-password', 'Digite a senha'],
  ['auth/weak-password', 'Senha fraca: use 6 letras ou mais'],
  ['auth/email-already-in-use', 'Esse e-mail já tem conta: use Entrar'],
  ['auth/invalid-credential', wrongPassword],
  ['auth/wrong-password', wrongPassword],
  ['auth/user-not-found', 'Não achei conta com esse e-mail'],
  ['auth/too-many-requests', 'Muitas tentativas: espere um pouco'],
  ['auth/popup-closed-by-user', 'Janela do Google fechada'],
  ['auth/popup-blocked', 'O navegador bloqueou a janela do Google'],
  ['auth/unauthorized-domain', 'Este endereço ainda não está liberado no Firebase (Domínios autorizados)'],
  ['auth/network-request-failed', 'Sem internet'],
  ['auth/operation-not-allowed', 'Esse tipo de login não está ligado no Firebase'],
]);

export function authMsg(error: unknown): string {
  const code = errorCode(error);
  return messages.get(code) ?? `Não deu certo (${code || 'erro'})`;
}

/** The backend's name for what went wrong; empty for other errors. */
export function errorCode(error: unknown): string {
  return error instanceof Object && 'code' in error && typeof error.code === 'string' ? error.code : '';
}

/** An error as the backend would give it. */
export function backendError(code: string): Error {
  return Object.assign(new Error(code), { code });
}
