// Reads the texts in a piece of the farm's code: as the page shows them, so split at markup, with `{0}`, `{1}` … for what the
// code puts in. A text with choices in it is listed with each of them.

import { hasLetters, joint, wordsOf } from '@farm/language/pieces';
import { parseSync } from 'rolldown/utils';

/** A node of the syntax tree. Each kind has fields of its own. */
interface Node {
  readonly type: string;
  readonly [field: string]: unknown;
}

/** A text that the code puts together: its known parts as they are, and a mark for each value. */
type Draft = string;

/** Stands for a value in a draft, and for one that is only a sign. */
const value = '\ue000';
const sign = '🟧';
/** Where markup begins or ends. */
const edge = '\ue002';
/** One and several, of both genders. */
const endings = ['o', 'a', 'os', 'as'];

/** Of a template with more forms than these, the inner texts are listed by themselves. */
const mostForms = 48;

/** What these are given is for the code, or for who works on it. */
const codeCalls = /^(addFootprint|addLabel|addArt.*|farmKey|glob|matchMedia|measure|querySelector.*|replace|warn)$/;
const codeNames = /^(id|headers|names|.*Fonts|.*Shader)$/;

/** Values that are only a picture. */
const signNames = /(^|[a-z])([iI]cons?|[eE]moji)$|^(goodIcon|iconOf|mark|plus)$/;

/** A single small word is a key, but for what these fields hold and these calls are given. */
const shownFields = /^(one|name|title|textContent|placeholder)$/;
const shownCalls = /^(makeButton|showToast|popText|askConfirm|translateText)$/;

/**
 * What no text for players has: calls, names, addresses, selectors, colours and sizes, or a sign that sticks to the word after
 * it.
 */
const codeSigns =
  /\w\(|_|[a-z]{2}[A-Z]|[\w\ue000][=:#]\w|\w[=:#]\ue000|\w-\ue000|="|#[\da-f]{6}|^[a-z]+\/[a-z]|^[@?./#:\\[-]+\w|[\d\ue000](px|ms)\b|;[\s\ue000]*$/;
const unit = /^[^\p{L}]*(x|s|h|G|L|km)[^\p{L}]*$/u;

/** The texts of one file, in the order of its lines. */
export function textsOf(code: string, file = 'code.ts'): string[] {
  const { program, errors } = parseSync(file, code);
  if (errors.length > 0) throw new Error(`${file}: ${errors[0]?.message}`);
  const reader = new Reader();
  reader.learn(program as unknown as Node);
  reader.read(program as unknown as Node, false);
  // Only now it is known what is nothing but a part of other texts.
  reader.texts.clear();
  reader.read(program as unknown as Node, false);
  return [...reader.texts];
}

class Reader {
  readonly texts = new Set<string>();
  /** What the constants and functions of the file give, as far as it can be told. */
  private readonly constants = new Map<string, Node | null>();
  private readonly functions = new Map<string, readonly Node[]>();
  /** Those that texts are put together from, and those that also stand by themselves. */
  private readonly inlined = new Set<string>();
  private readonly alone = new Set<string>();
  private depth = 0;
  /** What all words of a form agree with: gender and number of a name, and whether something is there once. */
  private ending = 'o';
  private isOne = true;

  learn(node: unknown): void {
    for (const child of childrenOf(node)) {
      if (child.type === 'VariableDeclarator') {
        const name = nameOf(child.id);
        const made = child.init as Node | null;
        if (made?.type === 'ArrowFunctionExpression') {
          this.functions.set(name, isStatement(made.body as Node) ? returnsOf(made.body) : [made.body as Node]);
        }
        if (name) this.constants.set(name, this.constants.has(name) ? null : (child.init as Node | null));
      }
      if (child.type === 'FunctionDeclaration') this.functions.set(nameOf(child.id), returnsOf(child.body));
      this.learn(child);
    }
  }

  /** Lists the texts below a node. In a text, single small words are meant to be read too. */
  read(node: unknown, inText: boolean): void {
    if (!isNode(node) || isOnlyType(node)) return;
    const forms =
      isText(node) || /^(agree|forCount|forName)$/.test(calleeName(node)) ? this.everyForm(node) : undefined;
    if (forms) {
      const isSentence = node.type !== 'Literal' || inText;
      for (const form of forms) this.list(form, isSentence);
      if (isText(node)) this.readValues(node);
      return;
    }
    this.readBelow(node, inText);
  }

  private readBelow(node: Node, inText: boolean): void {
    switch (node.type) {
      case 'ImportDeclaration':
        return;
      case 'ExportNamedDeclaration':
        for (const name of declaredIn(node.declaration)) this.alone.add(name);
        break;
      case 'FunctionDeclaration':
        if (this.isOnlyPart(nameOf(node.id))) return;
        break;
      case 'Identifier':
        this.alone.add(nameOf(node));
        return;
      case 'CallExpression':
      case 'NewExpression': {
        const name = calleeName(node);
        this.alone.add(name);
        this.read(node.callee, false);
        if (node.type === 'NewExpression' || codeCalls.test(name)) {
          for (const part of asNodes(node.arguments)) if (!isText(part)) this.read(part, false);
        } else for (const part of asNodes(node.arguments)) this.read(part, inText || shownCalls.test(name));
        return;
      }
      case 'BinaryExpression':
        if (/^[=!]==?$|^in$/.test(String(node.operator))) return;
        break;
      case 'MemberExpression':
        // A table written as one text.
        if (!isText(node.object as Node) && calleeName(node.object as Node) !== 'agree') this.read(node.object, false);
        if (node.computed && !isText(node.property as Node)) this.read(node.property, false);
        return;
      case 'Property':
      case 'PropertyDefinition':
        if (!codeNames.test(nameOf(node.key))) this.read(node.value, shownFields.test(nameOf(node.key)));
        return;
      case 'VariableDeclarator':
        if (!codeNames.test(nameOf(node.id)) && !this.isOnlyPart(nameOf(node.id))) this.read(node.init, inText);
        return;
      case 'AssignmentExpression':
        if (!codeNames.test(nameOf(node.left))) this.read(node.right, shownFields.test(nameOf(node.left)));
        return;
    }
    for (const child of childrenOf(node)) this.read(child, inText && !isStatement(child));
  }

  private isOnlyPart(name: string): boolean {
    return this.inlined.has(name) && !this.alone.has(name);
  }

  /** What a template puts in may hold texts too. */
  private readValues(node: Node): void {
    for (const part of partsOf(node)) {
      if (typeof part === 'string') continue;
      // Else its own texts are in the forms of the whole.
      if (!this.formsOf(part)) this.read(part, true);
    }
  }

  private everyForm(node: Node): Draft[] {
    const forms = endings.flatMap(ending =>
      [true, false].flatMap(isOne => {
        this.ending = ending;
        this.isOne = isOne;
        return this.formsOf(node) ?? [];
      }),
    );
    return [...new Set(forms)];
  }

  /** The forms that the node's text can take; nothing when that can't be told. */
  private formsOf(node: unknown): Draft[] | undefined {
    if (!isNode(node) || this.depth > 8) return undefined;
    this.depth++;
    try {
      return this.formsBelow(node);
    } finally {
      this.depth--;
    }
  }

  private formsBelow(node: Node): Draft[] | undefined {
    switch (node.type) {
      case 'Literal':
        return typeof node.value === 'string' ? [node.value] : undefined;
      case 'TemplateLiteral':
      case 'BinaryExpression':
        return isText(node) ? this.joined(partsOf(node)) : undefined;
      case 'ParenthesizedExpression':
      case 'TSAsExpression':
      case 'TSNonNullExpression':
        return this.formsOf(node.expression);
      case 'ConditionalExpression':
        return union(this.formsOf(node.consequent), this.formsOf(node.alternate));
      case 'LogicalExpression':
        return node.operator === '&&' ? union([''], this.formsOf(node.right)) : undefined;
      case 'Identifier': {
        const constant = this.constants.get(nameOf(node));
        const forms = constant && !isMarkup(constant) ? this.formsOf(constant) : undefined;
        if (forms) this.inlined.add(nameOf(node));
        return forms;
      }
      case 'CallExpression':
        return this.formsOfCall(calleeName(node), asNodes(node.arguments));
    }
    return undefined;
  }

  private formsOfCall(name: string, given: readonly Node[]): Draft[] | undefined {
    const [first, second, third] = given;
    if (name === 'keepWhole') return this.formsOf(first);
    if (name === 'agree') return this.formsOf(first)?.map(words => agreed(words, this.ending));
    if (name === 'forCount') return this.formsOf(this.isOne ? second : third);
    if (name === 'forName') return this.formsOf(this.ending.endsWith('s') ? third : second);
    if (name === 'oneMore') return [`mais ${{ o: 'um ', a: 'uma ' }[this.ending] ?? ''}${value}`];
    const returned = this.functions.get(name) ?? [];
    if (returned.some(isMarkup)) return [this.givenTo(given)];
    const forms = returned.map(node => this.formsOf(node));
    if (forms.length === 0 || !forms.every(form => form !== undefined)) return undefined;
    this.inlined.add(name);
    return forms.flat();
  }

  /** What a call that makes markup is given to show: small words are its keys. */
  private givenTo(given: readonly Node[]): Draft {
    const texts = given.flatMap(part => this.formsOf(part) ?? []).filter(text => !/^[a-z][\w-]*$/.test(text));
    return edge + texts.map(text => text + edge).join('');
  }

  private joined(parts: readonly (string | Node)[]): Draft[] {
    let forms = [''];
    let isInTag = false;
    for (const part of parts) {
      const known = typeof part === 'string' ? [part] : isInTag ? undefined : this.formsOf(part);
      const added = known && known.length * forms.length <= mostForms ? known : [markFor(part)];
      forms = forms.flatMap(form => added.map(text => form + text));
      if (typeof part === 'string')
        isInTag = part.lastIndexOf('<') > part.lastIndexOf('>') || (isInTag && !part.includes('>'));
    }
    return [...new Set(forms)];
  }

  private list(draft: Draft, isSentence: boolean): void {
    const bare = draft.replace(/<\/?[a-z][^<>]*>/g, edge);
    if (codeSigns.test(bare)) return;
    const shown = [...draft.matchAll(/ (?:title|placeholder|alt)="([^"]*)"/g)].map(([, text = '']) => text);
    shown.push(...bare.split(edge));
    // A single small word is a key, unless it stands among others; an emoji stands only before what is read.
    const isRead = isSentence || shown.length > 1 || !/^[\w$./:#-]*$/.test(draft);
    for (const part of shown) {
      for (const piece of unescaped(part).replace(/\s+/g, ' ').split(joint)) this.add(piece, isRead);
    }
  }

  private add(piece: string, isRead: boolean): void {
    const words = wordsOf(piece).words.replaceAll(sign, value);
    const letters = words.replaceAll(value, '');
    if (!hasLetters(letters) || unit.test(letters)) return;
    if (!isRead && !/^([A-Z][a-z]+(-[a-z]+)*|TV)$/.test(words)) return;
    let place = 0;
    this.texts.add(words.replaceAll(value, () => `{${place++}}`));
  }
}

/** As `agree` does it, for a name with this ending. */
function agreed(words: string, ending: string): string {
  return words.replace(/[aeo]\b/g, letter => (letter === 'o' ? ending : letter + (ending.endsWith('s') ? 'm' : '')));
}

function union(one: Draft[] | undefined, other: Draft[] | undefined): Draft[] | undefined {
  return one && other && [...new Set([...one, ...other])];
}

function markFor(part: string | Node): string {
  if (typeof part === 'string') return part;
  return signNames.test(part.type === 'CallExpression' ? calleeName(part) : lastName(part)) ? sign : value;
}

function lastName(node: Node): string {
  if (node.type === 'LogicalExpression') return lastName(node.left as Node);
  if (node.type === 'ChainExpression') return lastName(node.expression as Node);
  if (node.type === 'MemberExpression' && node.computed) return lastName(node.object as Node);
  return nameOf(node);
}

function unescaped(text: string): string {
  return text.replaceAll('&nbsp;', ' ').replaceAll('&amp;', '&').replaceAll('&lt;', '<').replaceAll('&gt;', '>');
}

/** A literal, a template, or texts joined by a plus. */
function isText(node: Node): boolean {
  if (node.type === 'Literal') return typeof node.value === 'string';
  if (node.type === 'TemplateLiteral') return true;
  return (
    node.type === 'BinaryExpression' &&
    node.operator === '+' &&
    [node.left, node.right].some(side => isText(side as Node))
  );
}

function isMarkup(node: Node): boolean {
  return isText(node) && partsOf(node).some(part => typeof part === 'string' && part.includes('<'));
}

function partsOf(node: Node): (string | Node)[] {
  if (node.type === 'Literal') return [String(node.value)];
  if (node.type === 'TemplateLiteral') {
    const texts = node.quasis as { value: { cooked: string } }[];
    const values = node.expressions as Node[];
    return texts.flatMap(({ value }, index) => [value.cooked, values[index] ?? '']);
  }
  return isText(node)
    ? [node.left, node.right].flatMap(side => (isText(side as Node) ? partsOf(side as Node) : [side as Node]))
    : [node];
}

function returnsOf(node: unknown): Node[] {
  return childrenOf(node).flatMap(child => {
    if (child.type === 'ReturnStatement') return child.argument ? [child.argument as Node] : [];
    return /Function/.test(child.type) ? [] : returnsOf(child);
  });
}

function declaredIn(node: unknown): string[] {
  if (!isNode(node)) return [];
  return node.type === 'VariableDeclaration'
    ? asNodes(node.declarations).map(({ id }) => nameOf(id))
    : [nameOf(node.id)];
}

function isOnlyType({ type }: Node): boolean {
  return type.startsWith('TS') && !/^TS(As|Satisfies|NonNull)/.test(type);
}

function isStatement({ type }: Node): boolean {
  return /Statement$|Declaration$/.test(type);
}

function calleeName({ callee }: Node): string {
  return nameOf(callee);
}

/** The last name of `a`, `a.b` and `a?.b`. */
function nameOf(node: unknown): string {
  if (!isNode(node)) return '';
  if (node.type === 'ChainExpression') return nameOf(node.expression);
  if (node.type === 'MemberExpression') return node.computed ? '' : nameOf(node.property);
  return String(node.name ?? node.value ?? '');
}

function asNodes(nodes: unknown): Node[] {
  return Array.isArray(nodes) ? nodes.filter(isNode) : [];
}

function childrenOf(node: unknown): Node[] {
  if (Array.isArray(node)) return node.filter(isNode);
  if (!isNode(node)) return [];
  return Object.values(node).flatMap(field =>
    Array.isArray(field) ? field.filter(isNode) : isNode(field) ? [field] : [],
  );
}

function isNode(value: unknown): value is Node {
  return typeof value === 'object' && value !== null && 'type' in value;
}
