import * as v from 'valibot';
import { panelObject, singleObject, slideBackground, type CompositionObject } from './objects.ts';

export interface CompositionSlide {
  id: string;
  title: string;
  background?: v.InferOutput<typeof slideBackground> | undefined;
  objects: CompositionObject[];
  /** What else the file says of it. */
  [own: string]: unknown;
}

interface Room {
  w: number;
  h: number;
}

/** Panels stand in panels, but nobody draws as many as a broken file can hold. */
const DEEPEST = 8;

const anyRecord = v.record(v.string(), v.unknown());
const recordIn = (value: unknown) => (v.is(anyRecord, value) ? value : undefined);
const listIn = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

/**
 * Reads a slide as its author wrote it, who may be a stranger or a model: whatever is wrong is told, and has its usual
 * value or is left out, so that the rest of the slide is there. All ids are different afterwards.
 */
export function readSlide(
  value: unknown,
  { index, canvas, tell }: { index: number; canvas: Room; tell: (wrong: string) => void },
): CompositionSlide {
  const slide = recordIn(value) ?? {};
  const ids = new Set<string>();
  const ground = v.safeParse(v.optional(slideBackground), slide['background']);
  if (!ground.success) tell(`background: ${reasons(ground.issues)}`);
  return {
    ...slide,
    id: textIn(slide['id']) || `idx-${index}`,
    title: textIn(slide['title']),
    background: ground.success ? ground.output : undefined,
    objects: readObjects(slide['objects'], { room: canvas, ids, tell, depth: 0 }),
  };
}

const textIn = (value: unknown) => (typeof value === 'string' ? value : '');

interface Reading {
  /** What an object fills that has no size of its own. */
  room: Room;
  ids: Set<string>;
  tell: (wrong: string) => void;
  depth: number;
}

const readObjects = (value: unknown, reading: Reading): CompositionObject[] =>
  listIn(value).flatMap((one, at) => {
    const tell = (wrong: string) => reading.tell(`object ${at + 1}, ${wrong}`);
    return readObject(one, { ...reading, tell }) ?? [];
  });

function readObject(value: unknown, reading: Reading): CompositionObject | undefined {
  const { room, ids, tell, depth } = reading;
  const given = recordIn(value);
  if (!given) {
    tell('which is none');
    return undefined;
  }
  const id = newId(textIn(given['id']), ids);
  const wanted = { ...room, ...given, id, props: recordIn(given['props']) ?? {} };
  if (given['type'] !== 'panel') return readAs(singleObject, wanted, reading);
  const panel = readAs(panelObject, wanted, reading);
  if (!panel) return undefined;
  const { w, h, props } = panel;
  if (depth === DEEPEST) tell('children: there are too many panels in each other');
  const inside = { ...reading, room: { w, h }, depth: depth + 1 };
  const children = depth === DEEPEST ? [] : readObjects(props['children'], inside);
  return { ...panel, props: { ...props, children } };
}

/** The first one keeps its id, since others may name it. */
function newId(wanted: string, ids: Set<string>): string {
  let id = wanted || 'object-1';
  for (let count = 2; ids.has(id); count += 1) id = `${wanted || 'object'}-${count}`;
  ids.add(id);
  return id;
}

/** What is wrong is left out, and read again without it. */
function readAs<Schema extends typeof singleObject | typeof panelObject>(
  schema: Schema,
  given: Record<string, unknown> & { props: Record<string, unknown> } & Room,
  { room, tell }: Reading,
): v.InferOutput<Schema> | undefined {
  const first = v.safeParse(schema, given);
  if (first.success) return first.output;
  tell(reasons(first.issues));
  const [kept, props] = [{ ...given }, { ...given.props }];
  for (const { path } of first.issues) {
    const [member, own] = (path ?? []).map(({ key }) => String(key));
    if (member === 'props' && own !== undefined) Reflect.deleteProperty(props, own);
    else if (member !== undefined) Reflect.deleteProperty(kept, member);
  }
  const second = v.safeParse(schema, { ...room, ...kept, props });
  return second.success ? second.output : undefined;
}

const reasons = (issues: readonly v.BaseIssue<unknown>[]) =>
  issues.map((issue) => `${v.getDotPath(issue) ?? ''}: ${issue.message}`).join('; ');
