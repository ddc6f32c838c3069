// Text from outside, made safe to stand in markup.

const entities: Readonly<Record<string, string>> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

export function escapeHtml(text: string): string {
  return text.replace(/[&<>"]/g, character => entities[character] ?? character);
}

const linkProtocols: ReadonlySet<string> = new Set(['http:', 'https:', 'mailto:']);

/** The whole address, if the page may lead there: to another page, or to a letter. */
export function linkAddress(address = ''): string | undefined {
  if (!address || !URL.canParse(address, location.href)) return undefined;
  const { href, protocol } = new URL(address, location.href);
  return linkProtocols.has(protocol) ? href : undefined;
}
