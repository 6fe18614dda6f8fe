import * as v from 'valibot';
import { CALIBRES } from '#lib/core/calibres.ts';
import { quoteEtag } from '../api/etag.ts';
import { isStrictIsoTimestamp } from '../wire/strictTimestamp.ts';
import { messageAttachmentSchema } from './messageAttachment.ts';
import { route } from './route.ts';
import { EFFORT_LEVELS, PERMISSION_MODES } from './turnSettings.ts';

const draftMembers = {
  text: v.string(),
  attachments: v.pipe(v.array(messageAttachmentSchema), v.maxLength(100)),
  options: v.strictObject({
    calibre: v.nullable(v.picklist(CALIBRES)),
    permMode: v.nullable(v.picklist(PERMISSION_MODES)),
    effort: v.nullable(v.picklist(EFFORT_LEVELS)),
  }),
  /** Names the write to the composer that made it: the answer may get lost. */
  write: v.optional(v.pipe(v.string(), v.maxLength(100))),
};

/** What a person has written to an agent and not sent. */
export const draftSchema = v.strictObject(draftMembers);
export type Draft = v.InferOutput<typeof draftSchema>;
export type DraftOptions = Draft['options'];

export const storedDraftSchema = v.strictObject({
  ...draftMembers,
  updatedAt: v.pipe(v.string(), v.check(isStrictIsoTimestamp, 'Invalid date-time.')),
});
export type StoredDraft = v.InferOutput<typeof storedDraftSchema>;

/** A draft with the version that a write has to name; the ETag comes without quotes. */
export interface VersionedDraft {
  etag: string;
  draft: StoredDraft;
}

/** A key names one composer: that of a thread by the thread's id, or one that starts a thread. */
interface OfComposer {
  key: string;
}

export const draftRoutes = {
  /** Null when nothing is stored. */
  'draft:get': route<OfComposer, VersionedDraft | null>()({
    method: 'GET',
    address: '/v1/drafts/:key',
    transform: (found): VersionedDraft | null =>
      found && { etag: found.etag, draft: v.parse(storedDraftSchema, found.draft) },
  }),
  /** Writes over the version `ifMatch`, or `ANY_VERSION`; with null it only creates. */
  'draft:put': route<
    OfComposer & { draft: Draft; ifMatch: string | null; leaving?: boolean },
    { etag: string }
  >()({
    method: 'PUT',
    address: '/v1/drafts/:key',
    headers: ({ ifMatch }) => writeCondition(ifMatch),
    body: ({ draft }) => draft,
    keepalive: ({ draft, leaving = false }) => leaving && outlivesPage(draft),
  }),
  'draft:remove': route<OfComposer & { ifMatch: string; leaving?: boolean }, object>()({
    method: 'DELETE',
    address: '/v1/drafts/:key',
    headers: ({ ifMatch }) => writeCondition(ifMatch),
    keepalive: ({ leaving = false }) => leaving,
  }),
};

/** In place of an ETag, for whoever wrote last and has not heard which version that made. */
export const ANY_VERSION = '*';

function writeCondition(ifMatch: string | null): Record<string, string> {
  if (ifMatch === null) return { 'If-None-Match': '*' };
  return { 'If-Match': ifMatch === ANY_VERSION ? '*' : quoteEtag(ifMatch) };
}

/** Browsers refuse a larger body on a request that is to outlive its page. */
const KEEPALIVE_MAX_BYTES = 60_000;

function outlivesPage(draft: Draft): boolean {
  return new TextEncoder().encode(JSON.stringify(draft)).length <= KEEPALIVE_MAX_BYTES;
}
