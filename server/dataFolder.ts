// Where the server keeps what is its own.
import { fileURLToPath } from 'node:url';

export const dataFolder = process.env.DATA || fileURLToPath(new URL('../data', import.meta.url));
