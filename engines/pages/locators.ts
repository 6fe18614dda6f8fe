import { parse, type DefaultTreeAdapterTypes as Tree } from 'parse5';
import { LOCATOR_ATTRIBUTE } from './locatorAttribute.ts';

/** An element as it stands in the text of an HTML file. */
export interface SourceElement {
  /** Of its start tag, in the text. */
  start: number;
  end: number;
  tag: string;
  /** Its place below `html`: at each step, how many elements stand before it there. Such as "1/0/3". */
  locator: string;
  readonly text: string;
  /** What stands between its tags; null without an end tag. */
  inner: { start: number; end: number } | null;
}

interface Parsed {
  text: string;
  elements: SourceElement[];
  byLocator: ReadonlyMap<string, SourceElement>;
}

/** Reading a large page takes a while, and is asked for at every move of a pointer. */
const MOST_KEPT = 4;
let kept: Parsed[] = [];

function parsed(text: string): Parsed {
  const known = kept.find((one) => one.text === text);
  const found = known ?? read(text);
  kept = [found, ...kept.filter((one) => one !== found)].slice(0, MOST_KEPT);
  return found;
}

/** In the order of the text; elements that browsers add by themselves are missing. */
export const sourceElementsOf = (text: string): readonly SourceElement[] => parsed(text).elements;

export const sourceElementAt = (text: string, locator: string): SourceElement | undefined =>
  parsed(text).byLocator.get(locator);

/** The same text with each element's locator in its start tag, for a frame to read. */
export function writeLocators(text: string): string {
  let at = 0;
  const parts = sourceElementsOf(text)
    .toSorted((one, other) => one.start - other.start)
    .map(({ start, tag, locator }) => {
      const after = start + 1 + tag.length;
      const part = `${text.slice(at, after)} ${LOCATOR_ATTRIBUTE}="${locator}"`;
      at = after;
      return part;
    });
  return parts.join('') + text.slice(at);
}

function read(text: string): Parsed {
  const elements: SourceElement[] = [];
  /** Browsers repeat some elements, such as a `b` that is never closed. The first one counts. */
  const starts = new Set<number>();
  const root = parse(text, { sourceCodeLocationInfo: true }).childNodes.find(isElement);
  // An element can have thousands around it.
  const waiting = root ? childrenOf(root, '') : [];
  while (waiting.length > 0) {
    const next = waiting.pop();
    if (!next) break;
    const { element, locator } = next;
    const start = element.sourceCodeLocation?.startTag;
    const end = element.sourceCodeLocation?.endTag;
    if (start && !starts.has(start.startOffset)) {
      starts.add(start.startOffset);
      elements.push({
        start: start.startOffset,
        end: start.endOffset,
        tag: element.tagName.toLowerCase(),
        locator,
        get text() {
          return textOf(element);
        },
        inner: end ? { start: start.endOffset, end: end.startOffset } : null,
      });
    }
    waiting.push(...childrenOf(element, `${locator}/`));
  }
  return { text, elements, byLocator: new Map(elements.map((one) => [one.locator, one])) };
}

/** The first child comes last, where it is taken from. */
const childrenOf = (element: Tree.Element, before: string) =>
  element.childNodes
    .filter(isElement)
    .map((child, at) => ({ element: child, locator: `${before}${at}` }))
    .toReversed();

const isElement = (node: Tree.Node): node is Tree.Element => 'tagName' in node;

function textOf(node: Tree.ChildNode): string {
  if ('value' in node) return node.value;
  return 'childNodes' in node ? node.childNodes.map(textOf).join('') : '';
}
