import * as v from 'valibot';
import { shapeSchema, type DvgShape } from './shapes.ts';

/** The file of a graphic that holds its whole drawing. */
export const CANVAS_JSON = 'canvas.json';
export const SCENE_VERSION = 1;
export const DEFAULT_SIZE = { width: 1200, height: 800 };

const number = v.pipe(v.number(), v.finite());
const size = v.pipe(number, v.gtValue(0));
const id = v.pipe(v.string(), v.minLength(1));

/** A line to draw along: "h" lies at a y, any other at an x. */
export const guideSchema = v.looseObject({ id, axis: v.string(), pos: number });
export const artboardSchema = v.looseObject({
  id,
  name: v.string(),
  x: number,
  y: number,
  w: size,
  h: size,
  /** The size that it was made by. */
  preset: v.optional(v.string()),
  /** "web" when it was made from a web page. */
  nature: v.optional(v.string()),
});
/** Whose picture it was. */
export const attributionSchema = v.looseObject({
  creator: v.optional(v.string()),
  license: v.optional(v.string()),
  licenseUrl: v.optional(v.string()),
  sourceUrl: v.optional(v.string()),
  provider: v.optional(v.string()),
  modified: v.optional(v.boolean()),
});
/** That a model made the picture. */
export const generatedSchema = v.looseObject({});

export const sceneSchema = v.object({
  schemaVersion: v.union([v.number(), v.string()]),
  width: size,
  height: size,
  shapes: v.array(shapeSchema),
  guides: v.optional(v.array(guideSchema)),
  artboards: v.optional(v.array(artboardSchema)),
  attribution: v.optional(attributionSchema),
  generated: v.optional(generatedSchema),
});

export interface SceneGuide {
  readonly id: string;
  readonly axis: string;
  readonly pos: number;
}
export interface Artboard {
  readonly id: string;
  readonly name: string;
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
  readonly preset?: string | undefined;
  readonly nature?: string | undefined;
}
export type ImageAttribution = v.InferOutput<typeof attributionSchema>;
export type GeneratedMark = v.InferOutput<typeof generatedSchema>;

/** What the file of a graphic holds. */
export interface DvgScene {
  schemaVersion: number | string;
  width: number;
  height: number;
  /** The first one is painted first. */
  shapes: readonly DvgShape[];
  guides?: readonly SceneGuide[];
  artboards?: readonly Artboard[];
  attribution?: ImageAttribution;
  generated?: GeneratedMark;
}

/** What could not be read, and goes back into the file. */
export interface Kept {
  artboards: readonly unknown[];
  guides: readonly unknown[];
  fields: Readonly<Record<string, unknown>>;
}

/** What a read hands to the next write, beside the drawing itself. */
export interface SceneCarry {
  artboards: readonly Artboard[];
  attribution?: ImageAttribution;
  generated?: GeneratedMark;
  kept: Kept;
}

/** A graphic while it is edited. */
export interface EditedScene {
  shapes: readonly DvgShape[];
  guides: readonly SceneGuide[];
  width: number;
  height: number;
  carry: SceneCarry;
}

export const emptyCarry = (): SceneCarry => ({
  artboards: [],
  kept: { artboards: [], guides: [], fields: {} },
});
