import { attribute, childOf, TWIPS_TO_PIXEL, twipsOf, W } from '../file/names.ts';
import type { SectionRecord, Variant } from '../records.ts';
import { firstIn } from './flow.ts';
import { marginOf, newZone, USUAL_MARGINS, zoneOf, type Side } from './sectionNow.ts';
import { EDIT, type Writer } from './writer.ts';

// Commands on sections, by their number in `sectionsJson`.

interface SectionTarget {
  /** The paragraph that ends it, or the body. */
  owner: string;
  properties: ReturnType<Writer['now']['properties']>;
}

function sectionAt(
  { body, held, now, opened }: Writer,
  section: number,
): SectionTarget | undefined {
  let passed = 0;
  for (const { node } of body.blocks().blocks) {
    const properties = node.is(W, 'p') && childOf(opened.nodes.properties(node), 'sectPr');
    if (!properties || passed++ < section) continue;
    const id = now.idOf(node) ?? '';
    const shown = now.flows().get(now.holderOf(id) ?? '');
    // Paragraphs that were joined bring their section along.
    const parts = shown?.find((one) => one.id === id)?.parts ?? held.partsAsRead(id);
    return { owner: parts.find((part) => part.section)?.end.node ?? id, properties };
  }
  const root = now.idOf(body.root);
  return passed === section && root !== undefined
    ? { owner: root, properties: now.lastSection() }
    : undefined;
}

export type MarginsInPixels = Readonly<Record<Side, number>>;

/** `record` tells how it stands now: a side that stays keeps its exact length. */
export function setMargins(
  writer: Writer,
  section: number,
  record: SectionRecord,
  margins: MarginsInPixels,
): boolean {
  const { changes } = writer;
  const target = sectionAt(writer, section);
  const { top, right, bottom, left } = margins;
  const isRoom = left + right < record.w && top + bottom < record.h;
  if (!target || !isRoom || ![top, right, bottom, left].every((one) => one >= 0)) return false;
  const old = childOf(target.properties, 'pgMar');
  const now = { top: record.mt, right: record.mr, bottom: record.mb, left: record.ml };
  changes.edit(EDIT, [target.owner], () => {
    for (const side of ['top', 'right', 'bottom', 'left'] as const) {
      if (margins[side] === now[side]) continue;
      const length = twipsOf(attribute(old, side)) ?? USUAL_MARGINS[side];
      // A gutter counts as part of the margin, and stays.
      const twips = Math.abs(length) + Math.round((margins[side] - now[side]) * TWIPS_TO_PIXEL);
      changes.set(target.owner, marginOf(side), `${Math.max(0, twips) * (length < 0 ? -1 : 1)}`);
    }
  });
  return true;
}

/** Gives a section a header or footer of its own, empty and as the file writes such text. */
export function makeZone(
  writer: Writer,
  section: number,
  isFooter: boolean,
  variant: Variant,
): boolean {
  const { changes, styles } = writer;
  const target = sectionAt(writer, section);
  if (!target) return false;
  const property = zoneOf(isFooter ? 'footer' : 'header', variant);
  const style = styles.idOf(isFooter ? 'Footer' : 'Header');
  changes.edit(EDIT, [target.owner], () => {
    // Two people can do so at once: it is there until both have undone it.
    changes.claim(target.owner, property);
    const first = firstIn(newZone(target.owner, property));
    if (style !== undefined) changes.set(first, 'style', style);
  });
  return true;
}
