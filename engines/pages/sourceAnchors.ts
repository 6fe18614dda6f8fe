import { sourceElementAt, sourceElementsOf } from './locators.ts';
import type { PageDoc } from './pageDoc.ts';
import { isHtmlFile } from './siteFiles.ts';

/** Ties elements of a page to its source, so that comments stay on them whatever is changed around them. */

export type PageTexts = Pick<PageDoc, 'text' | 'cursorsAround' | 'rangeOf'>;

export interface ElementSource {
  file: string;
  /** Around the start tag, and how often the same tag stands before it. */
  range: { start: string; end: string; occurrence: number };
  /** As it was written. */
  tag: string;
}

/** Frames tell no more of an element's text. */
const LONGEST_ELEMENT_TEXT = 2000;

const LONGEST_TAG = 2000;
const LAST_OCCURRENCE = 10_000;

/**
 * Where an element of the frame stands in its file; null when the file says something else there. Without a text, its
 * place and its tag have to do.
 */
export function elementSourceOf(
  page: PageTexts,
  file: string,
  element: { locator: string; tag: string; text?: string | undefined },
): ElementSource | null {
  const text = isHtmlFile(file) ? page.text(file) : null;
  const found = text === null ? undefined : sourceElementAt(text, element.locator);
  if (text === null || found?.tag !== element.tag) return null;
  const said = found.text.slice(0, LONGEST_ELEMENT_TEXT);
  if (element.text !== undefined && element.text !== said) return null;
  const tag = text.slice(found.start, found.end);
  const cursors = page.cursorsAround(file, found.start, found.end);
  if (tag.length > LONGEST_TAG || !cursors) return null;
  const occurrence = Math.min(LAST_OCCURRENCE, text.slice(0, found.start).split(tag).length - 1);
  return { file, range: { ...cursors, occurrence }, tag };
}

/** The locator that the element has now; null when it is gone. */
export function locatorFromSource(
  page: PageTexts,
  { file, range, tag }: ElementSource,
): string | null {
  const text = page.text(file);
  if (text === null) return null;
  const elements = sourceElementsOf(text);
  const beginningAt = (start: number) => elements.find((element) => element.start === start);
  const now = page.rangeOf(file, range);
  const there = now ? beginningAt(now.start) : undefined;
  const written = now ? text.slice(now.start, now.end) : '';
  if (there && written === tag) return there.locator;
  // Its attributes were changed, which is often what the comment asked for: the same brackets hold the same tag.
  if (there && there.end === now?.end && nameOf(written) === nameOf(tag)) return there.locator;
  const again = beginningAt(placeOf(tag, text, range.occurrence));
  if (again) return again.locator;
  return there && loosely(written) === loosely(tag) ? there.locator : null;
}

const nameOf = (tag: string) => /^<([^\s/>]+)/.exec(tag)?.[1]?.toLowerCase();

function placeOf(tag: string, text: string, occurrence: number): number {
  let at = text.indexOf(tag);
  for (let left = occurrence; left > 0 && at >= 0; left -= 1) at = text.indexOf(tag, at + 1);
  return at;
}

const ATTRIBUTE = /([^\s"'=<>/]+)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'>]+)))?/g;

/** Blanks, quotes and the order of attributes make no difference. */
function loosely(tag: string): string {
  const [name = '', ...attributes] = Array.from(
    tag.matchAll(ATTRIBUTE),
    ([, key = '', double, single, bare]) =>
      `${key.toLowerCase()}=${double ?? single ?? bare ?? ''}`,
  );
  return [name, ...attributes.toSorted()].join(' ');
}
