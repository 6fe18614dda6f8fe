import type { SharedDocument } from '../together/document.ts';
import type { LoroText, Value } from '../together/loro.ts';
import { GONE, orderOf, ownKey, PARENT, propertiesOf, setOf, textOf } from './containers.ts';
import { layFormat, withLatestFormats } from './formats.ts';
import type { HeldFile } from './heldFile.ts';
import { marksIn, type Marks } from './marks.ts';
import { nodesOf, type Nodes } from './nodes.ts';
import { fillStretch } from './stretches.ts';

/**
 * What was changed in an opened file. The file itself stays as it is; a shared document holds the nodes that
 * somebody touched, with the rest of their stretches.
 */
export interface Changes<Made> extends Nodes<Made>, Marks {
  readonly document: SharedDocument;
  /**
   * One step of a history. Name all nodes of the file that it touches, and those that list what it places or removes.
   * What follows here is for within.
   */
  edit: <T>(origin: string, touched: readonly string[], write: () => T) => T;
  text: (id: string) => LoroText;
  /** Lays a format over letters, in the place of what lies there under its name; undefined only takes that away. */
  format: (
    id: string,
    range: { start: number; end: number },
    name: string,
    value: string | undefined,
  ) => void;
  /** What counts of the formats that lie over the first letter of a range. */
  formatsAt: (
    id: string,
    range: { start: number; end: number },
  ) => Readonly<Record<string, unknown>>;
  /** The properties that were changed. */
  get: (id: string) => Readonly<Record<string, unknown>>;
  /** Undefined: as the file has it. */
  set: (id: string, property: string, value: Value | undefined) => void;
  /** Sets a property to true. When two did so at once, it holds until both have undone it. */
  claim: (id: string, property: string) => void;
  /** Puts a node, a new one too, behind another child of the parent; without one, before all others. */
  place: (id: string, parent: string, behind?: string) => void;
  /** The same for new ones, in their order. */
  placeNew: (ids: readonly string[], parent: string, behind?: string) => void;
  /** It keeps its content: who brings it back also has what others wrote in it meanwhile. */
  remove: (id: string) => void;
}

/** The changes in a document that began with `beginChanges`: that one, a copy or a branch. */
export function changesIn<Made>(document: SharedDocument, file: HeldFile<Made>): Changes<Made> {
  const { loro } = document;
  loro.configDefaultTextStyle({ expand: 'after' });
  const nodes = nodesOf(document, file);
  let editing = false;

  function fill(id: string) {
    const stretch = file.stretchOf(id);
    if (!stretch || nodes.isFilled(id)) return;
    // The library would end the step here, and no history would know its beginning.
    if (editing) throw new Error(`An edit began without naming ${id}`);
    fillStretch(document, file, stretch);
  }

  function set(id: string, property: string, value: Value | undefined) {
    if (value === undefined) setOf(loro, id).delete(property);
    else setOf(loro, id).set(property, value);
  }

  const claim = (id: string, property: string) => set(id, ownKey(loro, property), true);

  const marks = marksIn(document, file, nodes.isFilled);

  return {
    ...nodes,
    ...marks,
    stop() {
      nodes.stop();
      marks.stop();
    },
    document,
    edit(origin, touched, write) {
      touched.forEach(fill);
      const outermost = !editing;
      editing = true;
      try {
        return document.edit(origin, write);
      } finally {
        if (outermost) editing = false;
      }
    },
    text: (id) => textOf(loro, id),
    format: (id, range, name, value) => layFormat(loro, textOf(loro, id), range, name, value),
    formatsAt(id, { start, end }) {
      const [first] = withLatestFormats(textOf(loro, id).sliceDelta(start, end));
      return first?.attributes ?? {};
    },
    get: (id) => propertiesOf(loro, id),
    set,
    claim,
    place(id, parent, behind) {
      const order = orderOf(loro, parent);
      const ids = order.toArray();
      const from = ids.indexOf(id);
      const to = behind === undefined ? 0 : ids.indexOf(behind) + 1;
      if (from < 0) order.insert(to, id);
      else order.move(from, from < to ? to - 1 : to);
      set(id, PARENT, parent);
      const gone = setOf(loro, id)
        .keys()
        .filter((key) => key.startsWith(`${GONE}:`));
      for (const key of gone) set(id, key, undefined);
    },
    placeNew(ids, parent, behind) {
      const order = orderOf(loro, parent);
      const from = behind === undefined ? 0 : order.toArray().indexOf(behind) + 1;
      for (const [at, id] of ids.entries()) {
        order.insert(from + at, id);
        set(id, PARENT, parent);
      }
    },
    remove: (id) => claim(id, GONE),
  };
}
