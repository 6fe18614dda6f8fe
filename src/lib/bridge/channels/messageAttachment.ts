import * as v from 'valibot';

/** The SHA-256 of a file, in lower-case hexadecimal. */
export const sha256Schema = v.pipe(v.string(), v.regex(/^[0-9a-f]{64}$/));

/** A file attached to a message. */
export const messageAttachmentSchema = v.strictObject({
  /** The name as the person chose it, shown beside the message. */
  name: v.pipe(v.string(), v.minLength(1), v.maxLength(1024)),
  /** Where a desktop upload lies on its author's computer; kept on drafts, never sent. */
  path: v.optional(v.pipe(v.string(), v.maxLength(4096))),
  /** Required on whatever sends a message: the service finds the file by it. */
  sha256: v.optional(sha256Schema),
  /** Relative to the workspace root. */
  relPath: v.optional(v.pipe(v.string(), v.minLength(1), v.maxLength(1024))),
  mimeType: v.pipe(v.string(), v.minLength(1), v.maxLength(255)),
  size: v.pipe(v.number(), v.integer(), v.minValue(0)),
  artifactId: v.optional(v.pipe(v.string(), v.minLength(1), v.maxLength(128))),
});

export type MessageAttachment = v.InferOutput<typeof messageAttachmentSchema>;
