import * as v from 'valibot';

/** What a link shows to whoever has it. */
export const sharedLinkSchema = v.variant('state', [
  /** It is not published, and only people with an account come in. */
  v.object({ state: v.literal('signIn') }),
  /** After too many wrong ones nobody can try another for a while. */
  v.object({ state: v.literal('password'), waitSeconds: v.number() }),
  /** It is not published, and leads somebody with an account to the thing's own page. */
  v.object({ state: v.literal('join') }),
  v.object({
    state: v.literal('open'),
    title: v.string(),
    /** Null when there is nothing in it. */
    file: v.nullable(v.object({ path: v.string(), sizeBytes: v.number() })),
    downloadAllowed: v.boolean(),
    /** Somebody with an account can go on to its own page. */
    mayJoin: v.boolean(),
  }),
]);
export type SharedLink = v.InferOutput<typeof sharedLinkSchema>;
