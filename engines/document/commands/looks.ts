import type { CrdtEditor } from '../crdtEditor.ts';
import type { Alignment, ListRecord, RunRecord } from '../records.ts';
import type { ActiveText } from './activeText.ts';

/** How a selection looks that goes over paragraphs: each look once, however many have it. */
export interface Looks {
  runs: Map<string, RunRecord>;
  aligns: Set<Alignment>;
  styles: Set<string>;
  /** As `ListRecord`s, by their kinds; empty for paragraphs without one. */
  lists: Map<number | undefined, string>;
}

const noLooks = (): Looks => ({
  runs: new Map(),
  aligns: new Set(),
  styles: new Set(),
  lists: new Map(),
});

/** Of whole blocks, by what they were read from: a selection that grows looks only at what is new. */
const known = new WeakMap<object, Looks>();

export function looksOf(document: CrdtEditor, pieces: readonly ActiveText[]): Looks {
  const all = noLooks();
  for (const [block, own] of Map.groupBy(pieces, ({ at }) => at.block)) {
    const [source] = document.blockSources(block);
    const isWhole = own.every(
      ({ points, range }) => range()[0] === 0 && range()[1] === points.count,
    );
    const key = isWhole && typeof source === 'object' && source !== null ? source : undefined;
    const looks = (key && known.get(key)) ?? read(own);
    if (key) known.set(key, looks);
    for (const [name, run] of looks.runs) all.runs.set(name, run);
    for (const align of looks.aligns) all.aligns.add(align);
    for (const style of looks.styles) all.styles.add(style);
    for (const [kind, list] of looks.lists) all.lists.set(kind, list);
  }
  return all;
}

function read(pieces: readonly ActiveText[]): Looks {
  const looks = noLooks();
  for (const piece of pieces) {
    const [from, to] = piece.range().map((point) => piece.points.toBytes(point));
    const runs = from === to ? [] : piece.runsIn(from ?? 0, to ?? 0);
    for (const { t: _, ...look } of runs) looks.runs.set(JSON.stringify(look), { t: '', ...look });
    looks.aligns.add(piece.alignment);
    looks.styles.add(piece.style);
    const list: ListRecord | undefined = piece.listJson ? JSON.parse(piece.listJson) : undefined;
    looks.lists.set(list?.fmt, piece.listJson);
  }
  return looks;
}
