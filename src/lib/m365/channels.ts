import * as v from 'valibot';
import type { ApiResult } from '#lib/bridge/api/apiResult.ts';
import { pageQuery, type PageQuery } from '#lib/bridge/channels/paging.ts';
import { route } from '#lib/bridge/channels/route.ts';
import { toChannelResult } from '#lib/bridge/failures/channelResult.ts';
import { failureReason } from '#lib/bridge/failures/failure.ts';
import type { ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import {
  driveItemSchema,
  M365_REFUSAL_REASONS,
  m365AttachmentSchema,
  m365ListingSchema,
  permissionSchema,
  siteLibrarySchema,
  siteSchema,
  sitesFoundSchema,
  versionSchema,
  type M365Attachment,
  type M365DriveItemRef,
  type M365Item,
  type M365KeptReason,
  type M365ListingAnswer,
  type M365RefusalReason,
  type M365Site,
  type M365SiteLibrary,
  type MicrosoftListingAsk,
  type OpenedElsewhere,
} from './records.ts';

export * from './records.ts';
export * from './microsoftConnectorRoutes.ts';

/** As the service sends them: a reader takes a default for what is missing. */
type WireItem = v.InferInput<typeof driveItemSchema>;

/** An item with its version, without which nothing is changed. */
export interface VersionedItem extends M365DriveItemRef {
  eTag: string;
}

export interface M365Deletion {
  /** Every other one has gone. */
  kept: readonly (M365DriveItemRef & { reason: M365KeptReason | M365RefusalReason })[];
  recycleBinUrl: string | null;
}

const ofItem = ({ driveId, itemId }: M365DriveItemRef) => ({ driveId, itemId });
const listingQuery = ({ folder, q, sort, dir, kind, after }: MicrosoftListingAsk) => ({
  folder,
  q,
  sort,
  order: dir,
  kind,
  after,
});

/** The service waits itself when it is asked to slow down, and a large file takes its time. */
const LONG_TIMEOUT_MS = 90_000;

export const m365Routes = {
  'm365:files': route<MicrosoftListingAsk, v.InferInput<typeof m365ListingSchema>>()({
    method: 'GET',
    address: '/v1/m365/files',
    query: listingQuery,
    map: listingAnswer,
  }),
  'm365:driveItems': route<
    MicrosoftListingAsk & { driveId: string },
    v.InferInput<typeof m365ListingSchema>
  >()({
    method: 'GET',
    address: '/v1/m365/drives/:driveId/items',
    query: listingQuery,
    map: listingAnswer,
  }),
  /** At most `M365_DELETE_BATCH` of them. */
  'm365:deleteItems': route<{ items: readonly VersionedItem[] }, M365Deletion>()({
    method: 'POST',
    address: '/v1/m365/items/delete',
    body: ({ items }) => ({ items }),
    timeoutMs: LONG_TIMEOUT_MS,
  }),
  'm365:renameItem': route<VersionedItem & { name: string }, WireItem>()({
    method: 'PATCH',
    address: '/v1/m365/items',
    body: ({ driveId, itemId, eTag, name }) => ({ driveId, itemId, eTag, name }),
    transform: (item) => v.parse(driveItemSchema, item),
  }),
  'm365:permissions': route<
    M365DriveItemRef,
    { entries: readonly v.InferInput<typeof permissionSchema>[] }
  >()({
    method: 'GET',
    address: '/v1/m365/items/permissions',
    query: ofItem,
    transform: ({ entries }) => ({ entries: v.parse(v.array(permissionSchema), entries) }),
  }),
  'm365:versions': route<
    M365DriveItemRef,
    { items: readonly v.InferInput<typeof versionSchema>[] }
  >()({
    method: 'GET',
    address: '/v1/m365/items/versions',
    query: ofItem,
    transform: ({ items }) => ({ items: v.parse(v.array(versionSchema), items) }),
  }),
  'm365:sites': route<PageQuery, { items: readonly M365Site[]; next: string | null }>()({
    method: 'GET',
    address: '/v1/m365/sites',
    query: pageQuery,
    transform: ({ items, next }) => ({ items: v.parse(v.array(siteSchema), items), next }),
  }),
  /** What a text finds in each of the sites, a few sites at a time. */
  'm365:sitesSearch': route<{ q: string } & PageQuery, v.InferInput<typeof sitesFoundSchema>>()({
    method: 'GET',
    address: '/v1/m365/sites/search',
    query: ({ q, ...page }) => ({ q, ...pageQuery(page) }),
    transform: (found) => v.parse(sitesFoundSchema, found),
  }),
  'm365:libraries': route<{ siteId: string }, { items: readonly M365SiteLibrary[] }>()({
    method: 'GET',
    address: '/v1/m365/sites/:siteId/libraries',
    transform: ({ items }) => ({ items: v.parse(v.array(siteLibrarySchema), items) }),
  }),
  'm365:siteSearch': route<
    { siteId: string; q: string } & PageQuery,
    { items: readonly WireItem[]; next: string | null }
  >()({
    method: 'GET',
    address: '/v1/m365/sites/:siteId/search',
    query: ({ q, limit, after }) => ({ q, ...pageQuery({ limit, after }) }),
    transform: ({ items, next }) => ({ items: v.parse(v.array(driveItemSchema), items), next }),
  }),
};

/** How such files come into the library. The first three answer a `ChannelResult`. */
export const m365LibraryRoutes = {
  'library:m365Item': route<M365DriveItemRef, M365Item>()({
    method: 'GET',
    address: '/v1/library/m365/item',
    query: ofItem,
    map: toChannelResult<M365Item>,
  }),
  'library:link': route<M365DriveItemRef, { id: ArtifactId }>()({
    method: 'POST',
    address: '/v1/library/m365/link',
    body: ofItem,
    map: toChannelResult<{ id: ArtifactId }>,
  }),
  /** Refused with 503 and a time to wait while the copy is under way. */
  'library:copy': route<M365DriveItemRef, { id: ArtifactId }>()({
    method: 'POST',
    address: '/v1/library/m365/copy',
    body: ofItem,
    map: toChannelResult<{ id: ArtifactId }>,
  }),
  'library:openedElsewhere': route<OpenedElsewhere, object>()({
    method: 'POST',
    address: '/v1/library/opened-elsewhere',
    body: ({ source, id, title, mimeType, site }) => ({ source, id, title, mimeType, site }),
  }),
  /** The first half of `attachment:fromMicrosoft`: brings the bytes here. */
  'm365:fetchAttachment': route<M365DriveItemRef, M365Attachment>()({
    method: 'POST',
    address: '/v1/library/m365-attachment',
    body: ofItem,
    timeoutMs: LONG_TIMEOUT_MS,
    transform: (answer) => v.parse(m365AttachmentSchema, answer),
  }),
};

function listingAnswer({ err, res }: ApiResult<unknown>): M365ListingAnswer {
  const read = v.safeParse(m365ListingSchema, res);
  if (read.success) return { ok: true, data: read.output };
  const told = failureReason(err);
  const reason = M365_REFUSAL_REASONS.find((known) => known === told) ?? 'unavailable';
  return {
    ok: false,
    reason: err?.kind === 'gone' ? 'cursor_gone' : reason,
    retryAfterSeconds: err?.retryAfterSeconds ?? null,
  };
}
