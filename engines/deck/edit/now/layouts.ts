import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { LayoutRecord } from '../records.ts';
import { readable, type DeckFile } from '../../read/deckFile.ts';
import { R } from '../../../office/names.ts';
import { elementsOf, partOf } from '../../read/names.ts';
import { sizeOf } from '../../read/readDeck.ts';
import { putXml } from '../../write/deckParts.ts';
import { layoutNameOf, layoutXml } from '../../write/template/layouts.ts';

// A layout has the name of its part as its id. Those that every deck offers are "std-" and their type; where the deck's
// master has a layout of that type, it is the one that is meant.

const STANDARD = 'std-';
const TYPES = ['title', 'obj', 'secHead', 'twoObj', 'twoTxTwoObj', 'titleOnly', 'blank', 'picTx'];
const partFor = (type: string) => `ppt/slideLayouts/standard-${type}.xml`;

export const isStandardPart = (part: string) => part.startsWith('ppt/slideLayouts/standard-');

interface Listed {
  part: string;
  name: string;
  type: string;
  phCount: number;
}

/** The types of places at the foot of slides, which new slides fill by themselves. */
export const FEET = ['dt', 'ftr', 'sldNum'];

const placesIn = (layout: XmlElement) =>
  [...layout.all()].filter(
    (element) => element.local === 'ph' && !FEET.includes(element.get('type') ?? ''),
  ).length;

function placesOfStandard(type: string): number {
  const name = layoutNameOf(type);
  return name ? (layoutXml(name).match(/<p:ph (?!type="(?:ftr|sldNum)")/g)?.length ?? 0) : 0;
}

/** The layouts of the deck's masters, in their order. */
export function layoutsIn(deck: DeckFile): Listed[] {
  const masters = elementsOf(partOf(deck.presentation, 'sldMasterIdLst'));
  return masters.flatMap((master) => {
    const part = deck.target(deck.presentationPart, master.get('id', R))?.target ?? '';
    const rows = elementsOf(partOf(readable(deck.package, part), 'sldLayoutIdLst'));
    return rows.flatMap((row) => {
      const layout = deck.target(part, row.get('id', R))?.target;
      const root = readable(deck.package, layout);
      if (layout === undefined || !root) return [];
      return [
        {
          part: layout,
          name: partOf(root, 'cSld')?.get('name') ?? '',
          type: root.get('type') ?? '',
          phCount: placesIn(root),
        },
      ];
    });
  });
}

export function layoutRecords(deck: DeckFile): LayoutRecord[] {
  const own = layoutsIn(deck);
  return [
    ...TYPES.map((type) => {
      const phCount = own.find((one) => one.type === type)?.phCount ?? placesOfStandard(type);
      return { id: STANDARD + type, name: '', type, phCount };
    }),
    ...own.map(({ part, ...layout }) => ({ id: part, ...layout })),
  ];
}

/** The part of a layout; undefined when the deck has none of that id. */
export function layoutPart(deck: DeckFile, id: string): string | undefined {
  const own = layoutsIn(deck);
  if (!id.startsWith(STANDARD)) return own.find(({ part }) => part === id)?.part;
  const type = id.slice(STANDARD.length);
  if (!TYPES.includes(type)) return undefined;
  return own.find((one) => one.type === type)?.part ?? partFor(type);
}

/** Makes a standard layout that the deck did not have, so that its slides can be read. */
export function ensureLayout(deck: DeckFile, part: string | undefined): void {
  const name = layoutNameOf(/standard-(\w+)\.xml$/.exec(part ?? '')?.[1] ?? '');
  if (part === undefined || !name || deck.package.has(part)) return;
  const master = layoutsIn(deck)[0];
  const masterPart =
    deck.package.related('slideMaster', master?.part ?? '') ??
    deck.related('slideMaster', deck.presentationPart);
  if (masterPart === undefined) return;
  putXml(deck.package, part, 'slideLayout', layoutXml(name, sizeOf(deck)));
  deck.package.relate(part, 'slideMaster', masterPart);
}
