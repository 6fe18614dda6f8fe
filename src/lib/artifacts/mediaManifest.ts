import * as v from 'valibot';
import { jsonIn } from '#lib/core/jsonIn.ts';

/** The file of an artefact that tells what its film, recording, picture or model is, and who made it. */
export const MEDIA_MANIFEST = 'media.json';

const text = v.optional(
  v.pipe(
    v.string(),
    v.transform((written) => written || undefined),
  ),
);

const attributionSchema = v.object({
  license: v.nullable(v.pipe(v.string(), v.regex(/\S/))),
  creator: text,
  licenseUrl: text,
  sourceUrl: text,
  provider: text,
  modified: v.optional(v.boolean()),
});
export type MediaAttribution = v.InferOutput<typeof attributionSchema>;

const manifestSchema = v.object({
  schema: v.literal('media@1'),
  kind: v.picklist(['audio', 'video', 'image', 'document', 'model3d']),
  mediaType: v.string(),
  primaryFile: v.string(),
  attribution: v.optional(attributionSchema),
  /** There when an agent's model has made it. */
  generated: v.optional(v.looseObject({})),
  /** What is said can be read as a text. */
  text: v.optional(v.boolean()),
  /** A WebVTT file beside it. */
  captions: v.optional(v.string()),
});
export type MediaManifest = v.InferOutput<typeof manifestSchema>;

/** Null for one that breaks a rule. */
export function readMediaManifest(written: string): MediaManifest | null {
  const read = v.safeParse(manifestSchema, jsonIn(written));
  return read.success ? read.output : null;
}
