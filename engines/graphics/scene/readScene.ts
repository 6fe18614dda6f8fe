import * as v from 'valibot';
import { freshId } from './freshId.ts';
import {
  artboardSchema,
  attributionSchema,
  DEFAULT_SIZE,
  generatedSchema,
  guideSchema,
  SCENE_VERSION,
  sceneSchema,
  type Artboard,
  type DvgScene,
  type EditedScene,
  type Kept,
} from './scene.ts';
import { shapeSchema, type DvgShape } from './shapes.ts';

/** Where a drawing is at fault, and why. */
export interface SceneIssue {
  path: string;
  message: string;
}

export class SceneIssuesError extends Error {
  readonly issues: readonly SceneIssue[];

  constructor(issues: readonly SceneIssue[]) {
    super(issues.map(({ path, message }) => `${path}: ${message}`).join('\n'));
    this.name = 'SceneIssuesError';
    this.issues = issues;
  }
}

export type UnreadableScene =
  { reason: 'not_json' } | { reason: 'not_a_scene'; where: string } | { reason: 'read_failed' };

export interface Renamed {
  shapes: number;
  artboards: number;
}

export type SceneRead =
  { ok: true; scene: EditedScene; renamed: Renamed } | { ok: false; unreadable: UnreadableScene };

/** The drawing in a file. What cannot be used, but may stay in the file, comes beside it. */
export function readDvgScene(text: string, width?: number, height?: number): SceneRead {
  try {
    const { doc: read, kept } = parseBoardScene(text, width, height);
    const { doc, renamed } = reassignDuplicateIds(read);
    const { shapes, guides = [], artboards = [], attribution, generated } = doc;
    const carry = {
      artboards,
      ...(attribution && { attribution }),
      ...(generated && { generated }),
      kept,
    };
    return {
      ok: true,
      scene: { shapes, guides, width: doc.width, height: doc.height, carry },
      renamed,
    };
  } catch (failure) {
    if (failure instanceof SyntaxError) return { ok: false, unreadable: { reason: 'not_json' } };
    if (!(failure instanceof SceneIssuesError)) throw failure;
    const where = failure.issues[0]?.path ?? 'document';
    return { ok: false, unreadable: { reason: 'not_a_scene', where } };
  }
}

/** Throws what is at fault: text that isn't JSON, or a `SceneIssuesError`. */
export function parseBoardScene(
  text: string,
  width = DEFAULT_SIZE.width,
  height = DEFAULT_SIZE.height,
): { doc: DvgScene; kept: Kept } {
  const json: unknown = JSON.parse(text);
  if (typeof json !== 'object' || json === null) fail('document', 'not an object');
  const members: Record<string, unknown> = Array.isArray(json) ? { shapes: json } : { ...json };
  const { schemaVersion = SCENE_VERSION, shapes = [], guides, artboards, ...others } = members;
  if (!Array.isArray(shapes)) fail('shapes', 'not a list');
  const { width: ownWidth = width, height: ownHeight = height, ...rest } = others;
  const { attribution, generated, ...unknown } = rest;

  const fields: Record<string, unknown> = { ...unknown };
  const guidesRead = split(guideSchema, 'guides', guides, fields);
  const boardsRead = split(artboardSchema, 'artboards', artboards, fields);
  const credits = readable(attributionSchema, 'attribution', attribution, fields);
  const mark = readable(generatedSchema, 'generated', generated, fields);

  const doc = v.safeParse(sceneSchema, {
    schemaVersion,
    width: ownWidth,
    height: ownHeight,
    shapes: readShapes(shapes),
    ...(guidesRead.read.length > 0 && { guides: guidesRead.read }),
    ...(boardsRead.read.length > 0 && { artboards: boardsRead.read }),
    ...(credits && { attribution: credits }),
    ...(mark && { generated: mark }),
  });
  if (!doc.success) throw new SceneIssuesError(doc.issues.map((issue) => issueOf(issue)));
  const kept = { artboards: boardsRead.left, guides: guidesRead.left, fields };
  return { doc: doc.output, kept };
}

/** Of shapes and boards with one id, all but the first get another. */
export function reassignDuplicateIds(doc: DvgScene): { doc: DvgScene; renamed: Renamed } {
  const shapes = withOwnIds(doc.shapes);
  const artboards = withOwnIds<Artboard>(doc.artboards ?? []);
  const renamed = { shapes: shapes.renamed, artboards: artboards.renamed };
  if (renamed.shapes + renamed.artboards === 0) return { doc, renamed };
  return {
    doc: { ...doc, shapes: shapes.all, ...(doc.artboards && { artboards: artboards.all }) },
    renamed,
  };
}

function withOwnIds<Item extends { readonly id: string }>(items: readonly Item[]) {
  const used = new Set(items.map(({ id }) => id));
  if (used.size === items.length) return { all: items, renamed: 0 };
  const met = new Set<string>();
  let renamed = 0;
  const all = items.map((item) => {
    if (!met.has(item.id)) {
      met.add(item.id);
      return item;
    }
    const id = freshId(used, item.id);
    used.add(id);
    renamed += 1;
    return { ...item, id };
  });
  return { all, renamed };
}

function readShapes(shapes: readonly unknown[]): DvgShape[] {
  const issues: SceneIssue[] = [];
  const read = shapes.flatMap((shape, place) => {
    const result = v.safeParse(shapeSchema, shape);
    if (result.success) return [result.output];
    issues.push(...result.issues.map((issue) => issueOf(issue, `shapes.${place}`)));
    return [];
  });
  if (issues.length > 0) throw new SceneIssuesError(issues);
  return read;
}

/** What can be read of a list; a value that is no list is kept whole. */
function split<Schema extends v.GenericSchema>(
  schema: Schema,
  name: string,
  value: unknown,
  fields: Record<string, unknown>,
) {
  const read: v.InferOutput<Schema>[] = [];
  const left: unknown[] = [];
  if (value !== undefined && !Array.isArray(value)) fields[name] = value;
  for (const entry of Array.isArray(value) ? value : []) {
    const result = v.safeParse(schema, entry);
    if (result.success) read.push(result.output);
    else left.push(entry);
  }
  return { read, left };
}

function readable<Schema extends v.GenericSchema>(
  schema: Schema,
  name: string,
  value: unknown,
  fields: Record<string, unknown>,
): v.InferOutput<Schema> | undefined {
  if (value === undefined) return undefined;
  const result = v.safeParse(schema, value);
  if (result.success) return result.output;
  fields[name] = value;
  return undefined;
}

function issueOf(issue: v.BaseIssue<unknown>, within = ''): SceneIssue {
  const path = [within, v.getDotPath(issue) ?? ''].filter(Boolean).join('.');
  return { path: path || 'document', message: issue.message };
}

function fail(path: string, message: string): never {
  throw new SceneIssuesError([{ path, message }]);
}
