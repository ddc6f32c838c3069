// Notes of how the page looks before a module is built, to find what the module has put there.

interface Note {
  readonly element: HTMLElement;
  readonly children: ReadonlySet<Element>;
  readonly classes: string;
  readonly style: string;
}

export class PageNotes {
  private readonly notes: readonly Note[];

  constructor(elements: readonly HTMLElement[]) {
    this.notes = elements.map(element => ({
      element,
      children: new Set(element.children),
      classes: element.className,
      style: element.style.cssText,
    }));
  }

  /** The elements that stand in the noted ones since then. */
  added(): Element[] {
    return this.notes.flatMap(({ children, element }) => [...element.children].filter(child => !children.has(child)));
  }

  /** Makes the noted elements what they were. */
  restore(): void {
    for (const element of this.added()) element.remove();
    for (const { classes, element, style } of this.notes) {
      element.className = classes;
      element.style.cssText = style;
    }
  }
}
