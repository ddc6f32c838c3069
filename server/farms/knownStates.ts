// The farms that were read last, as they are sent. To find the state in a long save takes the server's thread a while, and
// some farms are visited by many.
import type { Database } from '../store/database';

/** Revisions alone are counted anew where an older database was put back. */
interface Version {
  readonly rev?: unknown;
  readonly updated?: unknown;
}

interface KnownState extends Version {
  /** JSON. */
  readonly state: Buffer;
}

/** Each is a megabyte at most, and mostly far less. */
const mostKept = 50;

export class KnownStates {
  private readonly states = new Map<string, KnownState>();

  constructor(private readonly database: Database) {}

  /** The state of a farm that is there, in this version or a newer one. */
  async find(id: string, { rev, updated }: Version): Promise<KnownState> {
    const known = this.states.get(id);
    const found = known && known.rev === rev && known.updated === updated ? known : await this.read(id);
    this.states.delete(id);
    this.states.set(id, found);
    const [oldest] = this.states.keys();
    if (oldest !== undefined && this.states.size > mostKept) this.states.delete(oldest);
    return found;
  }

  private async read(id: string): Promise<KnownState> {
    const [farm] = await this.database.read(
      `SELECT rev, updated, save -> 'state' AS state FROM farms WHERE id = ?`,
      id,
    );
    return { rev: farm?.rev, updated: farm?.updated, state: Buffer.from(String(farm?.state)) };
  }
}
