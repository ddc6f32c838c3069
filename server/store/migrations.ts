// The tables, version by version. A version that has been played with is never changed: what comes later gets a new one.
import { cloudTables } from '../cloud/tables';
import { farmTables, healthTable } from '../farms/tables';

export const migrations: readonly (readonly string[])[] = [[...farmTables, ...cloudTables], [healthTable]];
