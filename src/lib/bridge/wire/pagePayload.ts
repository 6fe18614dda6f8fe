import * as v from 'valibot';

const path = v.pipe(v.string(), v.minLength(1), v.maxLength(1024));
const sha256 = v.pipe(v.string(), v.regex(/^[0-9a-f]{64}$/));

/** A whole web page as it is saved: PUT /v1/library-artifacts/<id>/page. */
export const pagePayloadSchema = v.object({
  /** The path of the page that it begins with. */
  entry: path,
  texts: v.pipe(v.array(v.object({ relPath: path, content: v.string() })), v.maxLength(200)),
  assets: v.pipe(v.array(v.object({ relPath: path, sha256 })), v.maxLength(500)),
  /** Of the room that the page is written in. */
  roomEpoch: v.optional(v.number()),
});
export type PagePayload = v.InferOutput<typeof pagePayloadSchema>;

export const pageWrittenSchema = v.object({ version: v.number(), changed: v.boolean() });
export type PageWritten = v.InferOutput<typeof pageWrittenSchema>;
