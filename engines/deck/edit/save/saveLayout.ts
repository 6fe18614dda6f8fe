import type { OfficePackage } from '../../../office/officePackage.ts';
import { XmlElement } from '../../../office/xmlNodes.ts';
import { R } from '../../../office/names.ts';
import { P, partOf } from '../../read/names.ts';
import type { DeckWriter } from '../writer.ts';

/** Ids of masters and layouts differ in the whole deck, and begin here. */
const FIRST_ID = 2_147_483_648;

/** Gives the deck a standard layout that it did not have. */
export function saveLayout({ deck }: DeckWriter, saved: OfficePackage, layout: string): void {
  const bytes = deck.package.bytes(layout);
  const master = deck.related('slideMaster', layout);
  const root = master === undefined ? undefined : saved.xml(master);
  if (!bytes || master === undefined || !root || saved.has(layout)) return;
  saved.put(layout, bytes, deck.package.contentType(layout));
  saved.relate(layout, 'slideMaster', master);
  let list = partOf(root, 'sldLayoutIdLst');
  if (!list) {
    list = new XmlElement(P, 'sldLayoutIdLst');
    const next = root.elements().find(({ local }) => !['cSld', 'clrMap'].includes(local));
    root.insert(list, next);
  }
  const row = new XmlElement(P, 'sldLayoutId');
  row.set('id', `${freeId(saved, deck.presentationPart)}`);
  row.set('id', saved.relate(master, 'slideLayout', layout), R);
  list.insert(row);
}

function freeId(saved: OfficePackage, presentation: string): number {
  const masters = saved
    .relationships(presentation)
    .flatMap(({ type, target }) => (type === 'slideMaster' ? [target] : []));
  const ids = [presentation, ...masters].flatMap((part) =>
    Array.from(saved.xml(part)?.all() ?? [], (one) =>
      ['sldMasterId', 'sldLayoutId'].includes(one.local) ? Number(one.get('id')) : 0,
    ),
  );
  return Math.max(FIRST_ID - 1, ...ids) + 1;
}
