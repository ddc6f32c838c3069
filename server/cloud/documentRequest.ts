// What the client asks of the documents, and who asks.
import type { Bearer } from './tokens';

export interface DocumentRequest {
  readonly body: Readonly<Record<string, unknown>>;
  readonly bearer: Bearer | undefined;
  /** What stands before the paths of documents. */
  readonly root: string;
  /** The document below which a list is asked for; empty for none. */
  readonly parent: string;
}
