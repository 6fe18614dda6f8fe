import { copyElement } from '../../../office/copyElement.ts';
import { A, R } from '../../../office/names.ts';
import { writeElement } from '../../../office/writeXml.ts';
import { XmlElement } from '../../../office/xmlNodes.ts';
import { readable } from '../../read/deckFile.ts';
import { partOf } from '../../read/names.ts';
import { isOutside, readReference, referenceTo } from '../../read/references.ts';
import { putXml } from '../../write/deckParts.ts';
import { holdPart, keepPart, type Packages } from '../held/heldParts.ts';
import { newElement } from '../looks/newElement.ts';
import type { OpenDeck } from '../openDeck.ts';
import type { DeckWriter } from '../writer.ts';
import type { Home } from './home.ts';
import { writeOut } from './writtenOut.ts';

/** From one deck into another. Whatever is named more than once comes once. */
export interface Road {
  from: OpenDeck;
  to: DeckWriter;
  packages: Packages;
  /** Where files already lie beside the deck that it goes to, by the parts that hold them. */
  files: ReadonlyMap<string, string>;
  /** Hears of what lies beside the deck that it comes from. */
  take: (name: string) => void;
}

export function roadBetween(
  from: OpenDeck,
  to: DeckWriter,
  { files = new Map(), take = () => {} }: Partial<Pick<Road, 'files' | 'take'>> = {},
): Road {
  const packages = { from: from.deck.package, here: to.deck.package, known: new Map() };
  return { from, to, packages, files, take };
}

/**
 * Within an edit: takes over the parts that shapes of another deck name, and names them as they are called here. With their
 * home, charts and diagrams keep the colours that they had there.
 */
export function bringParts(shapes: XmlElement, road: Road, home?: Home): void {
  for (const one of Array.from(shapes.all())) {
    for (const { local, namespace, value } of one.attributes) {
      const found = namespace === R ? readReference(value) : undefined;
      if (!found || found.external) continue;
      const { type, target } = found;
      const change = home && ((part: string) => keepColours(part, { type, road, home }));
      // Slides have other names here: links between them are left behind.
      if (type === 'slide') one.parent?.remove(one);
      else one.set(local, referenceTo({ ...found, target: bringPart(road, target, change) }), R);
    }
  }
}

/** Within an edit: takes over a part, or a file beside the deck. Answers its name there; what is neither keeps its own. */
export function bringPart(
  { to, packages, files, take }: Road,
  part: string,
  change?: (part: string) => void,
): string {
  const placed = files.get(part);
  if (placed !== undefined) return placed;
  if (!isOutside(part)) return holdPart(to.changes, { ...packages, change }, part);
  take(part);
  return part;
}

interface Kept {
  /** What shapes name it for. */
  type: string;
  road: Road;
  home: Home;
}

function keepColours(part: string, { type, road, home }: Kept): void {
  const { here } = road.packages;
  const root = readable(here, part);
  if (!root) return;
  if (type === 'chart' && root.local === 'chartSpace') bringTheme(part, root, road, home);
  else if (type.startsWith('diagram')) writeOut(root, home.context);
}

/** Colours that a chart leaves to its theme are those of the deck that it comes from. */
function bringTheme(part: string, chart: XmlElement, { to, packages }: Road, home: Home): void {
  const { here, from } = packages;
  if (here.related('themeOverride', part) !== undefined) return;
  const { theme, colourMap } = home.context;
  const name = `ppt/theme/override-${crypto.randomUUID().slice(0, 8)}.xml`;
  const own = partOf(readable(from, theme.part), 'themeElements');
  const styles = (own?.elements() ?? []).map((one) => writeElement(withoutPictures(one)));
  const xml = `<a:themeOverride xmlns:a="${A}">${styles.join('')}</a:themeOverride>`;
  putXml(here, name, 'themeOverride', xml);
  keepPart(to.changes, here, name);
  here.relate(part, 'themeOverride', name);
  const map = new XmlElement(chart.namespace, 'clrMapOvr');
  for (const [named, colour] of [...USUAL_MAP, ...colourMap]) map.set(named, colour);
  const before = chart.elements().find(({ local }) => !BEFORE_MAP.has(local));
  if (!partOf(chart, 'clrMapOvr')) chart.insert(map, before);
}

/** They belong to the theme's own part, and no chart shows them. */
function withoutPictures(styles: XmlElement): XmlElement {
  const copy = copyElement(styles);
  for (const one of Array.from(copy.all())) {
    if (one.local !== 'blipFill') continue;
    one.parent?.insert(newElement('<a:solidFill><a:schemeClr val="phClr"/></a:solidFill>'), one);
    one.parent?.remove(one);
  }
  return copy;
}

const ACCENTS = ['accent1', 'accent2', 'accent3', 'accent4', 'accent5', 'accent6'];
const USUAL_MAP = [
  ['bg1', 'lt1'],
  ['tx1', 'dk1'],
  ['bg2', 'lt2'],
  ['tx2', 'dk2'],
  ...[...ACCENTS, 'hlink', 'folHlink'].map((name) => [name, name] as const),
] as const;
const BEFORE_MAP = new Set(['date1904', 'lang', 'roundedCorners', 'AlternateContent', 'style']);
