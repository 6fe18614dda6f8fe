import * as v from 'valibot';

/** What web pages load from other hosts. "page" is a whole page in a frame, which no rule of ours binds any more. */
export const OUTSIDE_KINDS = [
  'pictures',
  'fonts',
  'styles',
  'scripts',
  'media',
  'data',
  'pages',
] as const;
export type OutsideKind = (typeof OUTSIDE_KINDS)[number];

/** As an address names it, with its port; it goes into headers as it is. */
const hostSchema = v.pipe(
  v.string(),
  v.maxLength(260),
  v.regex(/^[a-z\d_-]+(\.[a-z\d_-]+)*(:\d+)?$/),
);

export const outsideSchema = v.object({ host: hostSchema, kind: v.picklist(OUTSIDE_KINDS) });
export type Outside = v.InferOutput<typeof outsideSchema>;

/** A host that a web page may load from, and whether it may also show its pages in frames. */
export const allowedHostSchema = v.object({ host: v.string(), framed: v.boolean() });
export type AllowedHost = v.InferOutput<typeof allowedHostSchema>;

/** So many are named, and allowed by one press; the others are named after that. */
export const MOST_OUTSIDE = 12;
