import type { Changes } from '../../../changes/changes.ts';
import type { OfficePackage } from '../../../office/officePackage.ts';
import { relationshipsOf, targetOf } from '../../../office/partNames.ts';
import type { NewChart } from '../../write/newSlide.ts';
import { putChart } from '../../write/writeChart.ts';
import type { Now } from './heldDeck.ts';

/**
 * The node with the parts that the file does not have, by their names: what a chart that was made here shows, or the type
 * and bytes of a part that came with slides of another deck.
 */
export const PARTS = 'parts~';
const TYPES = 'types~';

/** Writes these parts into a package that does not have them yet. */
export function putHeldParts(changes: Changes<Now>, file: OfficePackage): void {
  const types = changes.get(TYPES);
  for (const [part, content] of Object.entries(changes.get(PARTS))) {
    if (file.has(part)) continue;
    const type = types[part];
    if (typeof content === 'string') putChart(file, part, JSON.parse(content));
    else if (content instanceof Uint8Array) {
      file.put(part, content, typeof type === 'string' ? type : undefined);
    }
  }
}

/** Within an edit. Answers the name of the part. */
export function holdChart(changes: Changes<Now>, chart: NewChart, name: string): string {
  const part = `ppt/charts/chart-${name.replace(/\W/g, '')}.xml`;
  changes.set(PARTS, part, JSON.stringify(chart));
  return part;
}

export interface Packages {
  from: OfficePackage;
  /** The deck's own, which has the parts from then on. */
  here: OfficePackage;
  /** What was taken over already, by its names there. */
  known: Map<string, string>;
  /** Changes a part in the package here before it is held. */
  change?: ((part: string) => void) | undefined;
}

/** What a part belongs to, instead of the other way round. */
const ABOVE = new Set(['slide', 'slideLayout', 'slideMaster', 'notesMaster', 'theme']);

/** Takes a part of another deck over with all that it needs, within an edit. Answers its name here. */
export function holdPart(changes: Changes<Now>, packages: Packages, part: string): string {
  const { from, here, known, change } = packages;
  const before = known.get(part);
  const bytes = from.bytes(part);
  if (before !== undefined || !bytes) return before ?? part;
  // Two people can take over different parts of one name at the same time.
  const own = part.replace(/(\.\w+)$/, `-${crypto.randomUUID().slice(0, 8)}$1`);
  known.set(part, own);
  const type = from.contentType(part);
  here.put(own, bytes, type);
  const name = relationshipsOf(own);
  const rows = from.bytes(relationshipsOf(part));
  if (rows) here.put(name, rows);
  for (const { id, type: kind, target, external } of from.relationships(part)) {
    if (external || ABOVE.has(kind)) continue;
    const row = here
      .xml(name)
      ?.elements()
      .find((one) => one.get('Id') === id);
    row?.set('Target', targetOf(holdPart(changes, packages, target)));
  }
  change?.(own);
  keepPart(changes, here, own);
  return own;
}

/** Holds a part that was written into the deck's package, with what it names. */
export function keepPart(changes: Changes<Now>, here: OfficePackage, part: string): void {
  const type = here.contentType(part);
  if (type !== undefined) changes.set(TYPES, part, type);
  for (const name of [part, relationshipsOf(part)]) {
    const bytes = here.bytes(name);
    if (bytes) changes.set(PARTS, name, bytes);
  }
}
