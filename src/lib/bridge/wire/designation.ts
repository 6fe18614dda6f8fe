import * as v from 'valibot';
import { PAGE_ANCHOR_MAX_ELEMENTS } from './anchors.ts';
import { siteVersionIdSchema, uuidSchema } from './identifiers.ts';

export const DESIGNATION_SAID_MAX = 280;

const textOf = (most: number) => v.pipe(v.string(), v.minLength(1), v.maxLength(most));

/** What a person points at on a web page, for an agent. */
export const designationSchema = v.strictObject({
  on: v.variant('kind', [
    v.strictObject({
      kind: v.literal('site'),
      siteId: uuidSchema,
      deployment: siteVersionIdSchema,
    }),
    v.strictObject({ kind: v.literal('live'), liveId: uuidSchema }),
  ]),
  page: textOf(1024),
  elements: v.pipe(
    v.array(
      v.strictObject({
        tag: textOf(64),
        locator: textOf(512),
        source: v.nullable(textOf(2048)),
        inSite: v.boolean(),
        /** What the person said about the element. */
        said: v.pipe(v.string(), v.maxLength(DESIGNATION_SAID_MAX)),
      }),
    ),
    v.minLength(1),
    v.maxLength(PAGE_ANCHOR_MAX_ELEMENTS),
  ),
});

export type Designation = v.InferOutput<typeof designationSchema>;
