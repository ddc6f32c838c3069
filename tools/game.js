// Which game the commands are about: GAME names its folder under games/.
import { fileURLToPath } from 'node:url';

export const game = process.env.GAME ?? 'pomarel';

export const gameFolder = fileURLToPath(new URL(`../games/${game}`, import.meta.url));

/** Where its build lies. */
export const buildFolder = game === 'pomarel' ? 'dist' : `dist-${game}`;
