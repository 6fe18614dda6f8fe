import { LoroText, type LoroMap, type LoroTreeNode } from '../../together/loro.ts';
import { recordIn, type Stored } from '../kinds/members.ts';
import { isRecord } from './flow.ts';
import { writeRuns } from './heldText.ts';
import { matchItems, stayingOf } from './matchItems.ts';

// How a record is held, so that two who change it at once both keep what they did. In the entries of its node:
//
//     ./title         "", a text that people type, letter by letter: it stands under =./title. Choices are plain values
//     ./image         {}, a record: its members stand beside it, as ./image/alt
//     ./questions     [], a list: its items are nodes below, each with its list under "in"
//     .               an item that is no record
const WHOLE = '.';

//
// A text that is left out keeps its place: who writes in one that nobody can reach would spoil the undo of others.

/** Where nodes and texts come from, and where they go. */
export interface Spares {
  /** A new one, which stands nowhere yet. */
  make: (fill: (node: LoroTreeNode) => void) => LoroTreeNode;
  makeText: (data: LoroMap, place: string) => LoroText;
  /** Out of sight, where it keeps what others write in it. */
  hide: (node: LoroTreeNode) => void;
}

export const entriesOf = ({ data }: LoroTreeNode): Stored => recordIn(data.toJSON());

export function readRecord(node: LoroTreeNode, entries = entriesOf(node)): Stored {
  const record: Record<string, unknown> = {};
  const records = new Map([[WHOLE, record]]);
  // A record stands before its members.
  for (const place of Object.keys(entries).toSorted()) {
    const cut = place.lastIndexOf('/');
    const holder = cut > 0 ? records.get(place.slice(0, cut)) : undefined;
    if (!holder) continue;
    const value = readValue(node, entries, place);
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

const readItems = (node: LoroTreeNode, place: string) => itemsOf(node, place).map(readItem);

function readItem(node: LoroTreeNode): unknown {
  const entries = entriesOf(node);
  return entries[WHOLE] === undefined ? readRecord(node, entries) : readValue(node, entries, WHOLE);
}

function readValue(node: LoroTreeNode, entries: Stored, place: string): unknown {
  const value = entries[place];
  if (isRecord(value)) return {};
  if (Array.isArray(value)) return readItems(node, place);
  return value === '' ? (entries[`=${place}`] ?? '') : value;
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
    writeRuns(textAt(spares, data, place), [{ text: value, formats: {} }]);
  } else if (known !== value && isPlain(value)) data.set(place, value);
}

const isPlain = (value: unknown): value is string | number | boolean | null =>
  value === null || ['string', 'number', 'boolean'].includes(typeof value);

/** The text there: two who begin one at once write in the same. */
export function textAt(spares: Spares, data: LoroMap, place: string): LoroText {
  const known = data.get(`=${place}`);
  const text = known instanceof LoroText ? known : spares.makeText(data, `=${place}`);
  if (data.get(place) !== '') data.set(place, '');
  return text;
}

export function textIfAny({ data }: LoroTreeNode, place: string): LoroText | undefined {
  const text = data.get(place) === '' ? data.get(`=${place}`) : undefined;
  return text instanceof LoroText ? text : undefined;
}

function writeItems(
  spares: Spares,
  node: LoroTreeNode,
  place: string,
  name: string,
  values: readonly unknown[],
): void {
  const items = itemsOf(node, place);
  const matched = matchItems(items.map(readItem), values).map((at) =>
    at === undefined ? at : items[at],
  );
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
  ].join('|')})$`,
);
