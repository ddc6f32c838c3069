// Why the server could not start, in one sentence for who runs it.

export interface Settings {
  readonly port: number;
  readonly host?: string;
  /** The folder of the server's own files. */
  readonly data: string;
  /** A database elsewhere. */
  readonly url?: string;
}

type Tell = (settings: Settings) => string;

const damaged: Tell = ({ data }) =>
  `The database in ${data} is damaged: move farms.db away, and farms.db-wal and farms.db-shm where they are there too; then put a copy in the place of farms.db, or begin with no farms.`;
const closed: Tell = ({ data }) => `Nothing can be written in ${data}: name another folder in DATA.`;
const full: Tell = ({ data }) => `The disk takes nothing more: there has to be room for the farms in ${data}.`;
const noHost: Tell = ({ host }) => `This machine has no address ${host}: name another one in HOST, or none.`;

/**
 * A key is a code alone, or the failed call and its code with a space between. EACCES stands here
 * twice: on listen it is about the port, elsewhere about the folder.
 */
const troubles: ReadonlyMap<unknown, Tell> = new Map([
  ['EADDRINUSE', ({ port }) => `Port ${port} is taken: name another one in PORT.`],
  ['ERR_SOCKET_BAD_PORT', () => 'PORT has to be a number from 0 to 65535.'],
  ['listen EACCES', ({ port }) => `Port ${port} is kept for the system: name one above 1023 in PORT.`],
  ['EADDRNOTAVAIL', noHost],
  ['ENOTFOUND', noHost],
  ['EACCES', closed],
  ['EPERM', closed],
  ['EROFS', closed],
  ['EEXIST', closed],
  ['ENOTDIR', closed],
  ['SQLITE_CANTOPEN', closed],
  ['SQLITE_READONLY', closed],
  ['ENOSPC', full],
  ['SQLITE_FULL', full],
  ['SQLITE_IOERR', full],
  ['SQLITE_NOTADB', damaged],
  ['SQLITE_CORRUPT', damaged],
]);

export function explainTrouble(error: unknown, settings: Settings): string {
  // Whatever was thrown without being an Error counts as an empty one: code and syscall are
  // undefined, and no entry matches.
  const { code, syscall }: NodeJS.ErrnoException = error instanceof Error ? error : new Error();
  // The longer key goes first. A listen that fails with EACCES finds its own sentence; a mkdir
  // with EACCES has no entry of its own and falls back to the code alone.
  const tell = troubles.get(`${syscall} ${code}`) ?? troubles.get(code);
  // Known codes come before the look at the url, so a taken port is named even with a database
  // elsewhere.
  if (tell) return tell(settings);
  // What is wrong with the address may tell its password.
  if (settings.url) return 'No database answers at DATABASE_URL: look it up, and its key in DATABASE_TOKEN.';
  return `The server could not start: ${error instanceof Error ? error.message : error}`;
}
