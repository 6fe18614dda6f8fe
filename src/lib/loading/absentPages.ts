import type { TextKey } from '#lib/core/texts/dictionary.ts';
import type { WayBack } from './wayBack.ts';

/** What is said of an object that is not there, or not for this person: nobody learns which. */
export type AbsentPage = readonly [title: TextKey, body: TextKey, way: WayBack];

/** The way back to the list of such objects when one cannot be shown. */
export const KIND_WAY: Partial<Record<string, WayBack>> = {};

export const ABSENT_TEXTS: Partial<Record<string, [title: TextKey, body: TextKey]>> = {};

/** The start of the page or of a test hands on what the areas hand in. */
export function joinAbsentPages(pages: Iterable<readonly [kind: string, AbsentPage]>): void {
  for (const [kind, [title, body, way]] of pages) {
    ABSENT_TEXTS[kind] = [title, body];
    KIND_WAY[kind] = way;
  }
}
