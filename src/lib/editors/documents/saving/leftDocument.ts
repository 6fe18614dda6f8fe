import * as v from 'valibot';
import type { LeftWork } from '#lib/bridge/saving/keptWork.ts';

const bytes = v.custom<Uint8Array>((value) => value instanceof Uint8Array);

/** From what the pieces go on: the file that was opened, and what was changed in it until then. */
export const keptBase = v.object({ file: bytes, changes: bytes });

/**
 * A piece, or a version that the service may have: the file that was opened, the same with the changes `at` that time, or
 * another one. The first version is stored for certain.
 */
export const keptRow = v.union([
  bytes,
  v.object({ etag: v.string(), at: v.exactOptional(bytes), bytes: v.exactOptional(bytes) }),
]);

export type KeptBase = v.InferOutput<typeof keptBase>;
export type KeptRow = v.InferOutput<typeof keptRow>;
export type LeftDocument = LeftWork<KeptRow>;
