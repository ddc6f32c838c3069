// Texts on their way into markup.
import { escapeHtml } from './html';
import { translate } from './language';

/** A source text, translated, as markup. */
export function htmlText(source: string, values?: Readonly<Record<string, string | number>>): string {
  return escapeHtml(translate(source, values));
}
