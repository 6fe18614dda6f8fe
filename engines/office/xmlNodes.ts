import { usualNamespace, type Scope } from './namespaces.ts';
import { escapeText, unescape } from './xmlEscapes.ts';

export type XmlNode = XmlElement | XmlText;

/** Text between tags; comments and instructions are kept as texts that say nothing. */
export class XmlText {
  parent: XmlElement | undefined;
  /** As it is written in the file. */
  readonly source: string;

  constructor(source: string) {
    this.source = source;
  }

  get text(): string {
    const { source } = this;
    if (source.startsWith('<![CDATA[')) return lines(source.slice(9, -3));
    return source.startsWith('<') ? '' : unescape(lines(source));
  }
}

const lines = (source: string) =>
  source.includes('\r') ? source.replaceAll(/\r\n?/g, '\n') : source;

export interface XmlAttribute {
  /** With its prefix; undefined until it is written, for one that was set here. */
  name: string | undefined;
  namespace: string;
  local: string;
  value: string;
}

/** Where an element stands in the text that it was read from. */
export interface Origin {
  text: string;
  start: number;
  /** Behind the first tag. */
  content: number;
  /** Before the last tag; where the first one ends, when it is the only one. */
  contentEnd: number;
  end: number;
  /** What prefixes stand for around it, and within it. */
  outside: Scope;
  inside: Scope;
}

/**
 * An element remembers where it stands in its file and whether anything within has changed since: what nobody
 * touched is written back as it was. So change it by these functions only.
 */
export class XmlElement {
  parent: XmlElement | undefined;
  readonly namespace: string;
  readonly local: string;
  readonly origin: Origin | undefined;
  /** Something within its range is no longer as it was read. */
  changed: boolean;
  /** Its own attributes are no longer as they were read. */
  retagged = false;
  #children: XmlNode[] = [];
  #attributes: XmlAttribute[] | undefined;

  constructor(namespace: string, local: string, origin?: Origin) {
    this.namespace = namespace;
    this.local = local;
    this.origin = origin;
    this.changed = origin === undefined;
  }

  is(namespace: string, local: string): boolean {
    return this.local === local && this.namespace === namespace;
  }

  get children(): readonly XmlNode[] {
    return this.#children;
  }

  /** As they are now: removing one while going through them is safe. */
  elements(): XmlElement[] {
    return this.#children.filter((child) => child instanceof XmlElement);
  }

  child(namespace: string, local: string): XmlElement | undefined {
    for (const child of this.#children) {
      if (child instanceof XmlElement && child.is(namespace, local)) return child;
    }
    return undefined;
  }

  /** Itself and everything below it, in the order of the file. */
  *nodes(): Iterable<XmlNode> {
    yield this;
    const open: { of: readonly XmlNode[]; at: number }[] = [{ of: this.#children, at: 0 }];
    for (let level = open.at(-1); level; level = open.at(-1)) {
      const node = level.of[level.at];
      level.at += 1;
      if (!node) open.pop();
      else yield node;
      if (node instanceof XmlElement) open.push({ of: node.#children, at: 0 });
    }
  }

  /** Itself and all elements below it. */
  *all(): Iterable<XmlElement> {
    for (const node of this.nodes()) if (node instanceof XmlElement) yield node;
  }

  /** All text within. */
  get text(): string {
    let text = '';
    for (const node of this.nodes()) if (node instanceof XmlText) text += node.text;
    return text;
  }

  /** Takes the place of everything within. */
  set text(text: string) {
    for (const child of this.#children) child.parent = undefined;
    this.#children = [];
    this.#touch();
    if (text !== '') this.insert(new XmlText(escapeText(text)));
  }

  get attributes(): readonly XmlAttribute[] {
    return (this.#attributes ??= this.origin ? readAttributes(this.origin) : []);
  }

  /** The value of an attribute; most have no namespace. */
  get(local: string, namespace = ''): string | undefined {
    return this.attributes.find((one) => one.local === local && one.namespace === namespace)?.value;
  }

  /** Undefined takes it away. */
  set(local: string, value: string | undefined, namespace = ''): void {
    if (this.get(local, namespace) === value) return;
    const attributes = [...this.attributes];
    const at = attributes.findIndex((one) => one.local === local && one.namespace === namespace);
    const old = attributes[at];
    if (value === undefined) attributes.splice(at, 1);
    else if (old) attributes[at] = { ...old, value };
    else attributes.push({ name: undefined, namespace, local, value });
    this.#attributes = attributes;
    this.retagged = true;
    this.#touch();
  }

  /** Puts a node before one of the children, or at the end; it leaves the place where it was. */
  insert(node: XmlNode, before?: XmlNode): void {
    node.parent?.remove(node);
    const at = before ? this.#children.indexOf(before) : -1;
    this.#children.splice(at < 0 ? this.#children.length : at, 0, node);
    node.parent = this;
    this.#touch();
  }

  remove(child: XmlNode): void {
    const at = this.#children.indexOf(child);
    if (at < 0) return;
    this.#children.splice(at, 1);
    child.parent = undefined;
    this.#touch();
  }

  /** For whoever reads a file: the child was there from the beginning. */
  adopt(child: XmlNode): void {
    child.parent = this;
    this.#children.push(child);
  }

  #touch(): void {
    this.changed = true;
    for (let { parent } = this; parent && !parent.changed; parent = parent.parent) {
      parent.changed = true;
    }
  }
}

const ATTRIBUTE = /([^\s=]+)\s*=\s*(?:"([^"]*)"|'([^']*)')/g;

function readAttributes({ text, start, content, inside }: Origin): XmlAttribute[] {
  const attributes: XmlAttribute[] = [];
  for (const [, name = '', double, single] of text.slice(start, content).matchAll(ATTRIBUTE)) {
    const [prefix, local] = splitName(name);
    const namespace = prefix === '' ? '' : (inside.get(prefix) ?? prefix);
    const value = unescape((double ?? single ?? '').replaceAll(/\r\n|[\t\n\r]/g, ' '));
    attributes.push({ name, namespace: usualNamespace(namespace), local, value });
  }
  return attributes;
}

export function splitName(name: string): [prefix: string, local: string] {
  const colon = name.indexOf(':');
  return colon < 0 ? ['', name] : [name.slice(0, colon), name.slice(colon + 1)];
}
