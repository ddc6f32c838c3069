// The two tools with which the overlay's parts write the page.

export function layer(classes: string): HTMLDivElement {
  const element = document.createElement('div');
  element.className = classes;
  return element;
}

const written = new WeakMap<HTMLElement, string>();

/** Writes the content only when it is not what was written last. */
export function writeHtml(element: HTMLElement, html: string): void {
  if (written.get(element) === html) return;
  written.set(element, html);
  element.innerHTML = html;
}
