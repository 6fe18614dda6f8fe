import { ByteOffsets } from '../../text/byteOffsets.ts';
import type { TextSpan } from '../scene/shapes.ts';
import { headingLevelOf } from './looks.ts';
import { lineAt } from './writing.ts';

export interface OutlineEntry {
  /** Where its line begins. */
  byteStart: number;
  /** 1 to 5. */
  level: number;
  label: string;
}

/** The headings of a text. `boldRuns` answers all that counts for them. */
export function outlineEntries(
  text: string,
  spans: readonly TextSpan[],
  baseFontSize: number,
): OutlineEntry[] {
  const places = new ByteOffsets(text);
  const entries = new Map<number, OutlineEntry>();
  for (const run of spans) {
    const level = headingLevelOf(run, baseFontSize);
    const line = lineAt(text, places.toPlace(run.start));
    const byteStart = places.toBytes(line.from);
    if (level === 0 || byteStart !== run.start || entries.has(byteStart)) continue;
    entries.set(byteStart, { byteStart, level, label: line.text.trim() });
  }
  return [...entries.values()]
    .filter(({ label }) => label !== '')
    .toSorted((one, other) => one.byteStart - other.byteStart);
}

/** A heading with others below it can be folded. */
export const canFold = (entries: readonly OutlineEntry[], at: number) =>
  (entries[at + 1]?.level ?? 0) > (entries[at]?.level ?? Infinity);

/** Those that no folded heading hides. */
export function shownEntries(
  entries: readonly OutlineEntry[],
  folded: ReadonlySet<number>,
): OutlineEntry[] {
  let above = Infinity;
  return entries.filter(({ level, byteStart }) => {
    if (level > above) return false;
    above = folded.has(byteStart) ? level : Infinity;
    return true;
  });
}
