import * as v from 'valibot';
import { isoDateTime } from '#lib/bridge/wire/dateTime.ts';

/** Many things packed into one file, for which the service may take a while. */
export const downloadArchiveSchema = v.object({
  href: v.pipe(v.string(), v.regex(/^\/v1\/library\/downloads\/[\w-]{43}$/)),
  expiresAt: isoDateTime({ offset: true }),
  files: v.pipe(v.number(), v.integer(), v.minValue(0)),
  /** It is not ready yet. */
  waiting: v.boolean(),
});
export type DownloadArchive = v.InferOutput<typeof downloadArchiveSchema>;

export const ARCHIVE_LOCALES = ['fr', 'en', 'de', 'es', 'it', 'pt'] as const;
