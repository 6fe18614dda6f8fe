import type { SharedDocument } from '../together/document.ts';
import { filledIn, GONE, nodeOf, orderOf, PARENT, propertiesOf, textOf } from './containers.ts';
import { withLatestFormats } from './formats.ts';
import type { Changed, Held, HeldFile, Kid } from './heldFile.ts';

/** The nodes of a file as they are now, each looked at again only once it has changed. */
export interface Nodes<Made> {
  /** What became of a node; nothing while it is as the file has it. */
  made: (id: string) => Made | undefined;
  /** Its children; nothing while nobody has touched its stretch. */
  kids: (id: string) => readonly Kid<Made>[] | undefined;
  /** Whether the document holds the stretch of this node. */
  isFilled: (id: string) => boolean;
  /** Tells which nodes have changed, whoever did it, and all that hold them. */
  onChange: (tell: (ids: ReadonlySet<string>) => void) => () => void;
  /** Hears nothing from then on. Without it, the library would hold all of this for ever. */
  stop: () => void;
}

export function nodesOf<Made>(document: SharedDocument, file: HeldFile<Made>): Nodes<Made> {
  const { loro } = document;
  const orders = new Map<string, readonly Kid<Made>[]>();
  const known = new Map<string, Made | undefined>();
  /** What a node lists, and its properties: hundreds stand beside one that changes. */
  const listed = new Map<string, readonly string[]>();
  const properties = new Map<string, Readonly<Record<string, unknown>>>();
  /** In whose order a node was found: they are looked at again with it. */
  const above = new Map<string, Set<string>>();
  const listeners = new Set<(ids: ReadonlySet<string>) => void>();
  const filled = filledIn(loro);
  let stretches = new Set(filled.keys());

  const stop = document.onChange(({ events }) => {
    const changed = new Set<string>();
    const forget = (id: string) => {
      if (changed.has(id)) return;
      changed.add(id);
      orders.delete(id);
      known.delete(id);
      above.get(id)?.forEach(forget);
    };
    for (const { target } of events) {
      if (target === filled.id) stretches = new Set(filled.keys());
      const id = nodeOf(target);
      if (id === undefined) continue;
      listed.delete(id);
      properties.delete(id);
      forget(id);
    }
    if (changed.size) listeners.forEach((tell) => tell(changed));
  });

  function isFilled(id: string) {
    const stretch = file.stretchOf(id);
    return !stretch || stretches.has(`${stretch.number}`);
  }

  function kids(id: string) {
    if (!isFilled(id)) return undefined;
    let order = orders.get(id);
    if (!order) orders.set(id, (order = orderNow(id)));
    return order;
  }

  /** A child counts once, below the parent that it names. */
  function orderNow(id: string): Kid<Made>[] {
    const first = new Set(file.read(id)?.kids);
    return once(listed, id, () => list(id)).flatMap((kid) => {
      const { parent = first.has(kid) && id, gone } = setOn(kid);
      const now = made(kid);
      if (now !== undefined && file.isNothing?.(now)) return [];
      return [{ id: kid, gone: gone === true || parent !== id, made: now }];
    });
  }

  function list(id: string) {
    const all = [...new Set(orderOf(loro, id).toArray().map(String))];
    for (const kid of all) above.set(kid, (above.get(kid) ?? new Set()).add(id));
    return all;
  }
  const setOn = (id: string) => once(properties, id, () => propertiesOf(loro, id));

  function made(id: string) {
    if (!isFilled(id)) return undefined;
    if (!known.has(id)) {
      // Two people can have put two nodes into each other: then neither is anywhere.
      known.set(id, undefined);
      known.set(id, make(id));
    }
    return known.get(id);
  }

  function make(id: string) {
    const text = withLatestFormats(textOf(loro, id).toDelta());
    const now = { text, kids: kids(id) ?? [], set: setOn(id) };
    return isAsRead(file.read(id), now) ? undefined : file.make(id, now);
  }

  return {
    made,
    kids,
    isFilled,
    stop,
    onChange(tell) {
      listeners.add(tell);
      return () => void listeners.delete(tell);
    },
  };
}

function once<Found>(known: Map<string, Found>, id: string, find: () => Found): Found {
  const before = known.get(id);
  if (before !== undefined) return before;
  const found = find();
  known.set(id, found);
  return found;
}

function isAsRead(held: Held | undefined, { text, kids, set }: Changed<unknown>) {
  if (!held || Object.keys(set).some((name) => name !== PARENT && name !== GONE)) return false;
  const order = held.kids ?? [];
  return (
    text.every(({ attributes }) => !attributes) &&
    text.map(({ insert }) => insert).join('') === (held.text ?? '') &&
    kids.length === order.length &&
    kids.every(({ id, gone, made }, at) => id === order[at] && !gone && made === undefined)
  );
}
