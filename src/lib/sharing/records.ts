import * as v from 'valibot';
import { instant, instantOrNull, text, textOrNull } from '#lib/bridge/channels/members.ts';

const flag = (missing: boolean) => v.fallback(v.boolean(), missing);

/** A link to an artefact. */
const shareSchema = v.object({
  /** The code in its address as well. */
  shareId: v.string(),
  shareCode: v.string(),
  targetType: v.string(),
  targetId: v.string(),
  permission: v.string(),
  /** "private" until it is published, then "published"; in the end "expired" or "revoked". */
  status: v.string(),
  ownerId: text,
  hasPassword: flag(false),
  /** ISO date-times, as the next two. */
  expiresAt: textOrNull,
  publishedAt: textOrNull,
  revokedAt: textOrNull,
  downloadAllowed: flag(true),
  createdAt: instant,
  updatedAt: instantOrNull,
});
export type WireShare = v.InferInput<typeof shareSchema>;
export type Share = v.InferOutput<typeof shareSchema>;

export const readShare = (share: WireShare): Share => v.parse(shareSchema, share);
