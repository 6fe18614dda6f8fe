import * as v from 'valibot';
import {
  filledTextOrNull,
  instantOrNull,
  numberOrNull,
  text,
  textOrNull,
  texts,
  trueOnly,
} from '#lib/bridge/channels/members.ts';

/** What the service says of files in OneDrive and SharePoint. */

/** Why nothing of them can be read or changed now. */
export const M365_REFUSAL_REASONS = [
  'reconnect',
  'not_connected',
  'reauthorize',
  'throttled',
  'unconfigured',
  'forbidden',
  'not_found',
  'organization_forbids_service',
  'organization_tenant_only',
  'unavailable',
] as const;
export type M365RefusalReason = (typeof M365_REFUSAL_REASONS)[number];

/** Why one item stays where it is while others go. */
export const M365_KEPT_REASONS = ['changed', 'locked', 'retained', 'forbidden'] as const;
export type M365KeptReason = (typeof M365_KEPT_REASONS)[number];

/** Why an item cannot have a name, beside the reasons above. */
export const M365_NAME_REFUSALS = ['name_taken', 'name_invalid'] as const;

export const M365_SORTS = ['name', 'recent', 'size'] as const;
export type M365Sort = (typeof M365_SORTS)[number];
export const M365_DIRECTIONS = ['asc', 'desc'] as const;
/** Of the library's kinds those that files can have. */
export const M365_KINDS = ['dvp', 'document', 'image', 'html', 'video', 'audio'] as const;
export type M365Kind = (typeof M365_KINDS)[number];

/** The most items that one deletion takes. */
export const M365_DELETE_BATCH = 20;

/** What a listing is asked for. */
export interface MicrosoftListingAsk {
  /** The id of the open folder; absent at the top. */
  folder?: string;
  q?: string;
  sort?: M365Sort;
  dir?: (typeof M365_DIRECTIONS)[number];
  kind?: M365Kind;
  /** The cursor of the page to read; absent for the first one. */
  after?: string;
}

/** An answer that leaves out whom it is about means that nobody is told. */
const personSchema = v.fallback(v.nullable(v.object({ displayName: textOrNull })), null);

const id = v.pipe(v.string(), v.minLength(1), v.maxLength(512));
const name = v.pipe(v.string(), v.minLength(1));

export const driveItemRefSchema = v.strictObject({ driveId: id, itemId: id });
export type M365DriveItemRef = v.InferOutput<typeof driveItemRefSchema>;

export const driveItemSchema = v.object({
  driveId: id,
  itemId: id,
  name,
  kind: v.picklist(['folder', 'file']),
  webUrl: filledTextOrNull,
  /** Changes with the item; null for what nobody may change from here. */
  eTag: filledTextOrNull,
  shared: trueOnly,
  /** The folders that lead there, joined with slashes; empty at the top, null when nobody tells. */
  folderPath: textOrNull,
  /** Epoch milliseconds. */
  lastModified: instantOrNull,
  modifiedBy: personSchema,
  /** What a folder holds itself; null for a file. */
  childCount: numberOrNull,
  /** In bytes; of a folder with all that is in it. */
  size: numberOrNull,
});
export type DriveItem = v.InferOutput<typeof driveItemSchema>;

const openFolderSchema = v.object({
  driveId: id,
  itemId: id,
  name,
  webUrl: filledTextOrNull,
  /** The folder around it; null where that is the top. */
  parentItemId: filledTextOrNull,
  /** As that of an item. */
  folderPath: textOrNull,
});
export type OpenFolder = v.InferOutput<typeof openFolderSchema>;

export const m365ListingSchema = v.object({
  /** The drive that is listed. Items of others stand in it when somebody shares them. */
  driveId: id,
  items: v.array(driveItemSchema),
  /** The cursor of the next page; null on the last one. */
  next: filledTextOrNull,
  more: trueOnly,
  folder: v.fallback(v.nullable(openFolderSchema), null),
  /** There is more than the other side lists. */
  truncated: trueOnly,
});
export type M365Listing = v.InferOutput<typeof m365ListingSchema>;
export type WireListing = v.InferInput<typeof m365ListingSchema>;

export type M365ListingAnswer =
  | { ok: true; data: M365Listing }
  | {
      ok: false;
      reason: M365RefusalReason | 'cursor_gone';
      retryAfterSeconds: number | null;
    };

/** One way in which somebody can reach an item. */
export const permissionSchema = v.object({
  /** "person", "group", "everyone", "link" or "other". */
  kind: text,
  displayName: textOrNull,
  /** Such as "owner", "write" and "read". */
  roles: texts,
  link: v.fallback(v.nullable(v.object({ scope: text, type: text })), null),
  /** It comes from a folder around the item. */
  inherited: trueOnly,
});
export type M365Permission = v.InferOutput<typeof permissionSchema>;

export const versionSchema = v.object({
  id: text,
  /** Epoch milliseconds. */
  at: instantOrNull,
  by: personSchema,
  size: numberOrNull,
});
export type M365Version = v.InferOutput<typeof versionSchema>;

export const siteSchema = v.object({ siteId: id, name });
export type M365Site = v.InferOutput<typeof siteSchema>;

export const siteLibrarySchema = v.object({
  driveId: id,
  name,
  description: v.fallback(v.optional(v.string()), undefined),
});
export type M365SiteLibrary = v.InferOutput<typeof siteLibrarySchema>;

/** What a search found in one site, or why it found nothing there. */
const siteResultSchema = v.variant('state', [
  v.object({
    state: v.literal('found'),
    total: v.number(),
    items: v.array(driveItemSchema),
    next: filledTextOrNull,
  }),
  v.object({
    state: v.literal('refused'),
    reason: v.fallback(v.picklist(M365_REFUSAL_REASONS), 'unavailable'),
    retryAfterSeconds: numberOrNull,
  }),
]);

export const sitesFoundSchema = v.object({
  sites: v.array(v.object({ site: siteSchema, result: siteResultSchema })),
  /** The cursor of more sites. */
  next: filledTextOrNull,
});
export type SitesFound = v.InferOutput<typeof sitesFoundSchema>;

/** Where a file lies. */
export const M365_SOURCES = ['onedrive', 'sharepoint'] as const;
export type M365Source = (typeof M365_SOURCES)[number];

/** A file that can be put into the library. */
export const m365ItemSchema = v.object({
  driveId: id,
  itemId: id,
  name,
  folderPath: v.nullable(v.string()),
  source: v.picklist(M365_SOURCES),
  /** The library can keep a copy of it. */
  copyable: v.boolean(),
});
export type M365Item = v.InferOutput<typeof m365ItemSchema>;

/** Why a file cannot be put into the library; every other reason counts as "failed". */
export const LIBRARY_LINK_REFUSALS = [
  'not_found',
  'forbidden',
  'not_a_file',
  'not_a_document_type',
  'reconnect',
  'not_connected',
  'reauthorize',
  'throttled',
  'storage_quota_exceeded',
  'organization_forbids_service',
  'organization_tenant_only',
  'failed',
] as const;
export type LibraryLinkRefusal = (typeof LIBRARY_LINK_REFUSALS)[number];

/** What the library keeps of a link to such a file, as the metadata of the artefact. */
export const M365_LINK_STATES = ['ok', 'not_found', 'no_access'] as const;
export const m365LinkSchema = v.object({
  driveId: id,
  itemId: id,
  source: v.picklist(M365_SOURCES),
  webUrl: filledTextOrNull,
  folderPath: textOrNull,
  state: v.fallback(v.picklist(M365_LINK_STATES), 'ok'),
});
export type M365Link = v.InferOutput<typeof m365LinkSchema>;

export const m365AttachmentSchema = v.object({
  attachment: v.object({
    name,
    mimeType: v.pipe(v.string(), v.minLength(1)),
    size: v.pipe(v.number(), v.integer(), v.minValue(0)),
    sha256: v.pipe(v.string(), v.regex(/^[\da-f]{64}$/)),
  }),
});
export type M365Attachment = v.InferOutput<typeof m365AttachmentSchema>;

/** What a person has opened where it lies, for the files that they used last. */
export const openedElsewhereSchema = v.object({
  source: v.picklist(M365_SOURCES),
  /** The `itemId`. */
  id,
  title: v.pipe(name, v.maxLength(400)),
  mimeType: v.nullable(v.string()),
  site: v.nullable(v.object({ id, name })),
});
export type OpenedElsewhere = v.InferOutput<typeof openedElsewhereSchema>;
