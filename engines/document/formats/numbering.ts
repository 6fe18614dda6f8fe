import type { XmlElement } from '../../office/xmlNodes.ts';
import { attribute, childOf, flagOf, valueOf, W, wholeNumber } from '../file/names.ts';
import type { Styles } from './styles.ts';

export interface Level {
  start: number;
  /** "decimal", "bullet", … */
  kind: string;
  /** "%1.%2": each sign is the number of a level. */
  text: string;
  alignment: string;
  gap: string;
  /** The last level whose next number begins this one anew; 0 for none. */
  restart: number | undefined;
  /** Numbers of other levels are written with digits. */
  digits: boolean;
  /** The paragraph style that belongs to it. */
  style: string | undefined;
  element: XmlElement;
}

export interface List {
  /** Lists with the same one count on where the other ended. */
  counter: string;
  levels: ReadonlyMap<number, Level>;
  /** Levels that begin with a number of their own where the list begins. */
  begins: ReadonlyMap<number, number>;
}

/** The lists of a file by their numbers. */
export function readLists(root: XmlElement | undefined, styles: Styles): Map<number, List> {
  const kinds = new Map<string, XmlElement>();
  const lists = new Map<number, List>();
  const all = root?.elements() ?? [];
  for (const one of all) {
    if (one.is(W, 'abstractNum')) kinds.set(attribute(one, 'abstractNumId') ?? '', one);
  }
  /** A list can take its levels from a style, which names another list. */
  const kindOf = (list: XmlElement | undefined) => {
    const counter = valueOf(list, 'abstractNumId') ?? '';
    const kind = kinds.get(counter);
    const style = valueOf(kind, 'numStyleLink');
    if (style === undefined) return { counter, kind };
    const properties = childOf(styles.chain('numbering', style).at(-1)?.element, 'pPr');
    const id = valueOf(childOf(properties, 'numPr'), 'numId');
    const other = all.find((one) => one.is(W, 'num') && attribute(one, 'numId') === id);
    return { counter, kind: kinds.get(valueOf(other, 'abstractNumId') ?? '') ?? kind };
  };
  for (const one of all) {
    const id = one.is(W, 'num') ? wholeNumber(attribute(one, 'numId')) : undefined;
    if (id === undefined) continue;
    const { counter, kind } = kindOf(one);
    const levels = new Map<number, Level>();
    const begins = new Map<number, number>();
    for (const level of kind?.elements() ?? []) if (level.is(W, 'lvl')) add(levels, level);
    for (const change of one.elements()) {
      const level = childOf(change, 'lvl');
      const at = wholeNumber(attribute(change, 'ilvl')) ?? 0;
      const start = wholeNumber(valueOf(change, 'startOverride'));
      if (level) add(levels, level, at);
      if (start !== undefined) begins.set(at, start);
    }
    lists.set(id, { counter, levels, begins });
  }
  return lists;
}

function add(levels: Map<number, Level>, element: XmlElement, known?: number): void {
  levels.set(known ?? wholeNumber(attribute(element, 'ilvl')) ?? 0, {
    start: wholeNumber(valueOf(element, 'start')) ?? 0,
    kind: valueOf(element, 'numFmt') ?? 'decimal',
    text: valueOf(element, 'lvlText') ?? '',
    alignment: valueOf(element, 'lvlJc') ?? 'left',
    gap: valueOf(element, 'suff') ?? 'tab',
    restart: wholeNumber(valueOf(element, 'lvlRestart')),
    digits: flagOf(element, 'isLgl') ?? false,
    style: valueOf(element, 'pStyle'),
    element,
  });
}
