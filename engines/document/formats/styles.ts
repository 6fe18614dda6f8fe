import type { XmlElement } from '../../office/xmlNodes.ts';
import { attribute, childOf, isOn, valueOf, W } from '../file/names.ts';

export interface Style {
  id: string;
  /** As pages and people name it. */
  name: string;
  element: XmlElement;
}

type Kind = 'paragraph' | 'character' | 'table' | 'numbering';

/** The styles of a file by their ids, which each language of an office program makes from other words. */
export class Styles {
  readonly #byId = new Map<string, Style>();
  readonly #usual = new Map<string, string>();
  readonly defaults: { paragraph: XmlElement | undefined; text: XmlElement | undefined };

  constructor(root: XmlElement | undefined) {
    const defaults = childOf(root, 'docDefaults');
    this.defaults = {
      paragraph: childOf(childOf(defaults, 'pPrDefault'), 'pPr'),
      text: childOf(childOf(defaults, 'rPrDefault'), 'rPr'),
    };
    for (const element of root?.elements() ?? []) if (element.is(W, 'style')) this.add(element);
  }

  add(element: XmlElement): void {
    const id = attribute(element, 'styleId') ?? '';
    const kind = attribute(element, 'type') ?? 'paragraph';
    this.#byId.set(`${kind} ${id}`, { id, name: nameOf(element), element });
    if (isOn(attribute(element, 'default'))) this.#usual.set(kind, id);
  }

  has(kind: Kind, id: string): boolean {
    return this.#byId.has(`${kind} ${id}`);
  }

  /** The one that all texts have which name none. */
  usual(kind: Kind): string {
    return this.#usual.get(kind) ?? '';
  }

  get isEmpty(): boolean {
    return this.#byId.size === 0;
  }

  /** The style and those that it builds on, the lowest first; an unknown one is that which texts have anyway. */
  chain(kind: Kind, id: string | undefined): readonly Style[] {
    const usual = this.usual(kind);
    const chain = new Set<Style>();
    let style = this.#byId.get(`${kind} ${id ?? usual}`) ?? this.#byId.get(`${kind} ${usual}`);
    while (style && !chain.has(style)) {
      chain.add(style);
      style = this.#byId.get(`${kind} ${valueOf(style.element, 'basedOn')}`);
    }
    return [...chain].toReversed();
  }

  /** The id in this file of a style that pages name. */
  idOf(kind: Kind, name: string): string | undefined {
    for (const [key, style] of this.#byId) {
      if (style.name === name && key.startsWith(`${kind} `)) return style.id;
    }
    return undefined;
  }
}

/** Names that all office programs share are English in every language: "heading 1" is our "Heading1". */
function nameOf(style: XmlElement): string {
  const name = valueOf(style, 'name') ?? attribute(style, 'styleId') ?? '';
  if (isOn(attribute(style, 'customStyle'))) return name;
  return name
    .replace(/^toc /, 'TOC ')
    .replaceAll(/(?:^|\s+)(\S)/g, (_, letter: string) => letter.toUpperCase());
}
