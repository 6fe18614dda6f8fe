import type { LoroDoc, LoroText, LoroTreeNode, TreeID } from '../../together/loro.ts';
import { recordIn, type Stored } from '../kinds/members.ts';
import { isRecord } from './flow.ts';
import { writeSeen } from './heldText.ts';
import { matchItems, stayingOf } from './matchItems.ts';

// How a record is held, so that two who change it at once both keep what they did. In the entries of its node:
//
//     ./title         "", a text that people type, letter by letter: it stands beside the tree. Choices are plain values
//     ./image         {}, a record: its members stand beside it, as ./image/alt
//     ./questions     [], a list: its items are nodes below, each with its list under "in"
//     .               an item that is no record
const WHOLE = '.';

//
// Within the tree, a text would come and go with its node whenever moves are merged, which spoils the undo of who writes there.

/** The text at a place of a node, which is always there. */
export type Texts = (node: TreeID, place: string) => LoroText;

export function textsIn(loro: LoroDoc): Texts {
  // By itself the library knows no colours, and refuses what it does not know.
  loro.configDefaultTextStyle({ expand: 'after' });
  return (node, place) => loro.getText(`${node} ${encodeURIComponent(place)}`);
}

/** Where nodes and texts come from, and where they go. */
export interface Spares {
  /** A new one, which stands nowhere yet. */
  make: (fill: (node: LoroTreeNode) => void) => LoroTreeNode;
  texts: Texts;
  /** Out of sight, where it keeps what others write in it. */
  hide: (node: LoroTreeNode) => void;
  /** Texts of blocks stay as they are: who records changes writes these by themselves. */
  keepsWords?: () => boolean;
}

export const entriesOf = ({ data }: LoroTreeNode): Stored => recordIn(data.toJSON());

export function readRecord(texts: Texts, node: LoroTreeNode, entries = entriesOf(node)): Stored {
  const record: Record<string, unknown> = {};
  const records = new Map([[WHOLE, record]]);
  // A record stands before its members.
  for (const place of Object.keys(entries).toSorted()) {
    const cut = place.lastIndexOf('/');
    const holder = cut > 0 ? records.get(place.slice(0, cut)) : undefined;
    if (!holder) continue;
    const value = readValue(texts, node, entries, place);
    if (isRecord(value)) records.set(place, value);
    holder[
      place
        .slice(cut + 1)
        .replaceAll('~1', '/')
        .replaceAll('~0', '~')
    ] = value;
  }
  return record;
}

const itemsOf = (node: LoroTreeNode, place: string) =>
  (node.children() ?? []).filter(({ data }) => data.get('in') === place);

const readItems = (texts: Texts, node: LoroTreeNode, place: string) =>
  itemsOf(node, place).map((item) => readItem(texts, item));

function readItem(texts: Texts, node: LoroTreeNode): unknown {
  const entries = entriesOf(node);
  return entries[WHOLE] === undefined
    ? readRecord(texts, node, entries)
    : readValue(texts, node, entries, WHOLE);
}

function readValue(texts: Texts, node: LoroTreeNode, entries: Stored, place: string): unknown {
  const value = entries[place];
  if (isRecord(value)) return {};
  if (Array.isArray(value)) return readItems(texts, node, place);
  return value === '' ? texts(node.id, place).toString() : value;
}

/** Writes what differs. Members without a value go; in a part of a record, the others stay. */
export function writeRecord(
  spares: Spares,
  node: LoroTreeNode,
  record: Stored,
  { place = WHOLE, isPart = false } = {},
): void {
  const { data } = node;
  const names = Object.keys(record).filter(
    (name) => record[name] !== undefined && name !== '__proto__',
  );
  const places = new Map(names.map((name) => [placeIn(place, name), name]));
  if (!isPart) {
    for (const known of data.keys().map(String)) {
      if (
        known.startsWith(`${place}/`) &&
        known.lastIndexOf('/') === place.length &&
        !places.has(known)
      ) {
        data.delete(known);
      }
    }
  }
  for (const [at, name] of places) {
    if (isPart && record[name] === null) data.delete(at);
    else writeValue(spares, node, at, name, record[name]);
  }
}

const placeIn = (place: string, name: string) =>
  `${place}/${name.replaceAll('~', '~0').replaceAll('/', '~1')}`;

function writeValue(
  spares: Spares,
  node: LoroTreeNode,
  place: string,
  name: string,
  value: unknown,
) {
  const { data } = node;
  const known: unknown = data.get(place);
  if (Array.isArray(value)) {
    if (!Array.isArray(known)) data.set(place, []);
    writeItems(spares, node, place, name, value);
  } else if (isRecord(value)) {
    if (!isRecord(known)) data.set(place, {});
    writeRecord(spares, node, value, { place });
  } else if (typeof value === 'string' && isTyped(name)) {
    writeSeen(textAt(spares, node, place), [{ text: value, formats: {} }]);
  } else if (known !== value && isPlain(value)) data.set(place, value);
}

const isPlain = (value: unknown): value is string | number | boolean | null =>
  value === null || ['string', 'number', 'boolean'].includes(typeof value);

/** The text there: two who begin one at once write in the same. */
export function textAt({ texts }: Spares, { id, data }: LoroTreeNode, place: string): LoroText {
  if (data.get(place) !== '') data.set(place, '');
  return texts(id, place);
}

function writeItems(
  spares: Spares,
  node: LoroTreeNode,
  place: string,
  name: string,
  values: readonly unknown[],
): void {
  const items = itemsOf(node, place);
  const matched = matchItems(
    items.map((item) => readItem(spares.texts, item)),
    values,
  ).map((at) => (at === undefined ? at : items[at]));
  const kept = new Set(matched.map((item) => item?.id));
  for (const item of items) if (!kept.has(item.id)) spares.hide(item);
  const order = matched.flatMap((item) => item?.id ?? []);
  const staying = stayingOf(
    items.flatMap(({ id }) => (kept.has(id) ? id : [])),
    order,
  );
  let last: LoroTreeNode | undefined;
  for (const [at, value] of values.entries()) {
    const known = matched[at];
    const item =
      known ??
      spares.make((made) => {
        made.data.set('in', place);
        writeItem(spares, made, name, value);
      });
    if (!known || !staying.has(item.id)) putAfter(item, node, last);
    if (known) writeItem(spares, item, name, value);
    last = item;
  }
}

/** Without one to follow, it comes first. */
export function putAfter(
  node: LoroTreeNode,
  parent: LoroTreeNode,
  last: LoroTreeNode | undefined,
): void {
  const [first] = parent.children() ?? [];
  if (last) node.moveAfter(last);
  else if (!first) node.move(parent);
  else if (first.id !== node.id) node.moveBefore(first);
}

function writeItem(spares: Spares, item: LoroTreeNode, name: string, value: unknown): void {
  if (!isRecord(value)) return writeValue(spares, item, WHOLE, name, value);
  if (item.data.get(WHOLE) !== undefined) item.data.delete(WHOLE);
  writeRecord(spares, item, value);
}

/** What people write as words. Two who change anything else at once chose differently, and the later one counts. */
export const isTyped = (name: string): boolean => TYPED.test(name);

const TYPED = new RegExp(
  `^(${[
    'text|title|subtitle|body|content|caption|credit|alt|description|summary|blurb|eyebrow|transcript',
    'question|instruction|prompt|placeholder|feedback\\w*|statement|scene|characterName|source|code',
    'left|right|front|back|author|authors|publisher|organization|issuer|definition|revealContent|cta',
    'headers|rows|columns|cats|categories|label|\\w+_label|\\w+Label',
    'date|name|filename|correct|options',
    'date|name|filename|correct|options',
  ].join('|')})$`,
);
