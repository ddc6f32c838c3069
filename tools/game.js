// Which game the commands are about: GAME names its folder under games/.
export const game = process.env.GAME ?? 'pomarel';

/** Where its build lies. */
export const buildFolder = game === 'pomarel' ? 'dist' : `dist-${game}`;
