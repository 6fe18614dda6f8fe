import * as v from 'valibot';
import { ARTIFACT_LOCATOR_PREFIX } from '#lib/bridge/wire/artifactAddresses.ts';
import { isoDateTime } from '#lib/bridge/wire/dateTime.ts';
import { COMPOSITION_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { uuidSchema, type ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';

/** What the service says of things that were made and kept. Readers take a default for what is missing. */

const instant = isoDateTime({ offset: true });
const count = v.pipe(v.number(), v.integer(), v.minValue(0));
const versionNumber = v.pipe(v.number(), v.integer(), v.minValue(1));
const text = v.fallback(v.string(), '');
const textOrNull = v.fallback(v.nullable(v.string()), null);
const number = (missing: number) => v.fallback(v.number(), missing);

export const artifactAuthorSchema = v.variant('kind', [
  v.object({ kind: v.literal('person'), id: uuidSchema, name: v.string() }),
  v.object({
    kind: v.literal('agent'),
    /** The conversation that the run worked in, which may be another person's. */
    threadId: v.nullable(uuidSchema),
    runId: uuidSchema,
  }),
]);
export type ArtifactAuthor = v.InferOutput<typeof artifactAuthorSchema>;
const author = v.fallback(v.nullable(artifactAuthorSchema), null);

const mainFileSchema = v.object({
  relPath: v.string(),
  sizeBytes: v.number(),
  mimeType: v.optional(v.string()),
});
export type ArtifactMainFile = v.InferOutput<typeof mainFileSchema>;

const writingStateSchema = v.picklist(['building', 'waiting', 'interrupted']);
/** While an agent's run writes it. */
export type WritingState = v.InferOutput<typeof writingStateSchema>;

export const SHARE_PERMISSIONS = ['viewer', 'commenter', 'suggester', 'editor'] as const;
export type SharePermission = (typeof SHARE_PERMISSIONS)[number];
const permissionSchema = v.picklist(['owner', ...SHARE_PERMISSIONS]);
type Permission = v.InferOutput<typeof permissionSchema>;

export interface ArtifactRecord {
  artifactId: ArtifactId;
  ownerId: string;
  workshopThreadId: string;
  /** Mostly an `ArtifactKind`. */
  kind: string;
  title: string;
  subject: string | null;
  locale: string | null;
  headVersion: number;
  schemaVersion: string;
  pinned: boolean;
  sizeBytes: number;
  fileCount: number;
  /** Instants are epoch milliseconds. */
  lastOpenedAt: number | null;
  createdAt: number;
  updatedAt: number | null;
  projectId: string | null;
  folderId: string | null;
  deletedAt: null;
  mainFile: ArtifactMainFile | null;
  /** The conversation that it was made in. */
  originThread: { id: string; title: string | null } | null;
  lastVersionBy: ArtifactAuthor | null;
  originThreadId: null;
  writing: WritingState | null;
  writingThreadId: string | null;
  workspacePath: string;
  currentPath: string;
  originMessageId: null;
  /** JSON. */
  metadata: string | null;
  retentionPolicy: null;
  /** What the person may do with it. */
  permission: Permission;
  /** Whether others may open it; known of one that is read whole. */
  shared: boolean;
  /** The conversation that was named with the question has it: made there, or brought along. */
  ofThread: boolean;
}

const sharedMembers = v.object({
  ownerId: text,
  title: text,
  subject: textOrNull,
  locale: textOrNull,
  headVersion: number(1),
  schemaVersion: text,
  projectId: textOrNull,
  folderId: textOrNull,
});
const rowMembers = v.object({
  headSizeBytes: number(0),
  headFileCount: number(0),
  mainFile: v.fallback(v.nullable(mainFileSchema), null),
  originThread: v.fallback(
    v.nullable(v.object({ id: uuidSchema, title: v.nullable(v.string()) })),
    null,
  ),
  lastVersionBy: author,
});
const wholeMembers = v.object({
  sizeBytes: number(0),
  fileCount: number(0),
  writing: v.fallback(v.nullable(writingStateSchema), null),
  writingThreadId: textOrNull,
  workspacePath: text,
  permission: v.fallback(permissionSchema, 'viewer'),
  ofThread: v.fallback(v.boolean(), true),
  shared: v.fallback(v.boolean(), false),
});

/** What the service answers; it always names these two. */
export interface WireArtifact {
  id: ArtifactId;
  /** Such as those of `ArtifactKind`. */
  kind: string;
  [member: string]: unknown;
}

/** A row of a list. */
export function readArtifactRow(wire: WireArtifact): ArtifactRecord {
  const { headSizeBytes, headFileCount, ...members } = v.parse(rowMembers, wire);
  return {
    ...readShared(wire),
    ...members,
    metadata: metadataIn(wire),
    sizeBytes: headSizeBytes,
    fileCount: headFileCount,
    updatedAt: instantIn(wire['syncedAt']),
  };
}

/** One that is read whole. */
export function readArtifact(wire: WireArtifact): ArtifactRecord {
  return {
    ...readShared(wire),
    ...v.parse(wholeMembers, wire),
    updatedAt: instantIn(wire['updatedAt']),
    metadata: metadataIn(wire),
  };
}

function metadataIn({ metadata = null }: WireArtifact): string | null {
  return metadata === null || typeof metadata === 'string' ? metadata : JSON.stringify(metadata);
}

function readShared(wire: WireArtifact): ArtifactRecord {
  return {
    artifactId: wire.id,
    kind: wire.kind,
    ...v.parse(sharedMembers, wire),
    workshopThreadId: '',
    pinned: Boolean(wire['pinned']),
    sizeBytes: 0,
    fileCount: 0,
    lastOpenedAt: instantIn(wire['lastOpenedAt']),
    createdAt: instantIn(wire['createdAt']) ?? 0,
    updatedAt: null,
    deletedAt: null,
    mainFile: null,
    originThread: null,
    lastVersionBy: null,
    originThreadId: null,
    writing: null,
    writingThreadId: null,
    workspacePath: '',
    currentPath: ARTIFACT_LOCATOR_PREFIX + wire.id,
    shared: false,
    originMessageId: null,
    metadata: null,
    retentionPolicy: null,
    permission: 'viewer',
    ofThread: true,
  };
}

function instantIn(value: unknown): number | null {
  const at = typeof value === 'string' ? Date.parse(value) : value;
  return typeof at === 'number' && Number.isFinite(at) ? at : null;
}

/** Whether the person may write it. */
export const mayWrite = ({ permission }: Pick<ArtifactRecord, 'permission'>): boolean =>
  permission === 'owner' || permission === 'editor';

/** The path of the file that an artefact stands for; null when its metadata names none. */
export function primaryFileOf({ metadata }: Pick<ArtifactRecord, 'metadata'>): string | null {
  const { primaryFile, filename } = Object(jsonIn(metadata ?? ''));
  if (typeof primaryFile === 'string' && primaryFile !== '') return primaryFile;
  return typeof filename === 'string' ? filename : null;
}

/** An agent lays out its slides: an editor would already make a deck of those that are there. */
export const isBeingLaidOut = (artifact: Pick<ArtifactRecord, 'writing' | 'metadata'>): boolean =>
  artifact.writing === 'building' && primaryFileOf(artifact) === COMPOSITION_FILE;

/** Why a version is kept; the first reason that applies. */
export const VERSION_PIN_REASONS = ['before_agent_run', 'named', 'cited', 'outside_a_run'] as const;

const versionMembers = v.object({
  version: number(0),
  sizeBytes: number(0),
  fileCount: number(0),
  by: author,
  writing: v.fallback(v.nullable(v.picklist(['inProgress', 'unfinished'])), null),
  pinReason: v.fallback(v.nullable(v.picklist(VERSION_PIN_REASONS)), null),
  /** What a person calls it. */
  name: textOrNull,
  /** It stays, whatever its age. */
  kept: v.fallback(v.boolean(), false),
});
/** "inProgress" while a run still writes the page, "unfinished" once it stopped before the end. */
export type VersionWritingState = NonNullable<v.InferOutput<typeof versionMembers>['writing']>;

export interface ArtifactVersion extends v.InferOutput<typeof versionMembers> {
  parentVersion: null;
  summary: '';
  diffSummary: null;
  snapshotPath: '';
  runId: null;
  messageId: null;
  createdAt: number;
}

export function readArtifactVersion(wire: unknown): ArtifactVersion {
  return {
    ...v.parse(versionMembers, Object(wire)),
    parentVersion: null,
    summary: '',
    diffSummary: null,
    snapshotPath: '',
    runId: null,
    messageId: null,
    createdAt: instantIn(Object(wire).createdAt) ?? 0,
  };
}

export const versionLabel = (version: number) => `v${version}`;

const manifestFileSchema = v.object({
  relPath: v.string(),
  mimeType: textOrNull,
  sizeBytes: number(0),
  position: v.fallback(v.nullable(v.number()), null),
});
export type ManifestFile = v.InferOutput<typeof manifestFileSchema>;

export interface ArtifactManifest {
  artifactId: string;
  kind: string;
  title: string;
  headVersion: number;
  files: ManifestFile[];
}

const manifestMembers = v.object({
  artifactId: text,
  kind: text,
  title: text,
  headVersion: number(1),
  files: v.fallback(v.array(v.unknown()), []),
});

/** A file without a path cannot be asked for, and is left out. */
export function readArtifactManifest(wire: unknown): ArtifactManifest {
  const { files, ...manifest } = v.parse(manifestMembers, Object(wire));
  return {
    ...manifest,
    files: files.flatMap((file) => {
      const read = v.safeParse(manifestFileSchema, file);
      return read.success ? [read.output] : [];
    }),
  };
}

export const restoreResultSchema = v.object({
  /** The newest one now. */
  version: versionNumber,
  /** The one that it took the place of. */
  fromVersion: versionNumber,
  /** The one whose content it has. */
  restoredVersion: versionNumber,
  /** False when the newest one had that content already. */
  changed: v.boolean(),
});
export type RestoreResult = v.InferOutput<typeof restoreResultSchema>;

/** A conversation that an artefact belongs to: made there, or opened beside it. */
export const artifactOriginSchema = v.object({
  threadId: uuidSchema,
  title: v.nullable(v.string()),
  via: v.picklist(['origin', 'attached']),
  at: instant,
});
export type ArtifactOrigin = v.InferOutput<typeof artifactOriginSchema>;

/** Whom something is shared with. */
export const granteeSchema = v.variant('kind', [
  v.object({ kind: v.literal('person'), name: v.string() }),
  v.object({ kind: v.literal('domain'), domain: v.string() }),
  v.object({ kind: v.literal('team'), name: v.string() }),
  v.object({ kind: v.literal('link') }),
]);
export type Grantee = v.InferOutput<typeof granteeSchema>;

const permission = v.picklist(SHARE_PERMISSIONS);

const folder = v.nullable(v.object({ id: uuidSchema, name: v.string() }));
const event = { at: instant, by: v.nullable(artifactAuthorSchema) };
export const artifactHistoryEventSchema = v.variant('kind', [
  v.object({ kind: v.literal('version'), ...event, version: versionNumber }),
  v.object({ kind: v.literal('shared'), ...event, grantee: granteeSchema, permission }),
  v.object({ kind: v.literal('share_changed'), ...event, grantee: granteeSchema, permission }),
  v.object({ kind: v.literal('revoked'), ...event, grantee: granteeSchema }),
  v.object({ kind: v.literal('renamed'), ...event, from: v.string(), to: v.string() }),
  v.object({ kind: v.literal('moved'), ...event, from: folder, to: folder }),
]);
export type ArtifactHistoryEvent = v.InferOutput<typeof artifactHistoryEventSchema>;

export const SHARED_SORTS = ['shared', 'name', 'kind'] as const;
export const sharedItemSchema = v.object({
  artifactId: uuidSchema,
  title: v.string(),
  kind: v.string(),
  /** The name of its main file, which tells what kind of file it is; null for a folder. */
  mainPath: v.nullable(v.string()),
  updatedAt: v.nullable(instant),
  grantee: granteeSchema,
  permission,
  sharedAt: instant,
});
export type SharedItem = v.InferOutput<typeof sharedItemSchema>;

export const SHARED_UNSEEN_MAX = 100;
export const sharedUnseenCountSchema = v.object({
  count: v.pipe(count, v.maxValue(SHARED_UNSEEN_MAX)),
});
export type SharedUnseenCount = v.InferOutput<typeof sharedUnseenCountSchema>;

export const RECENT_SOURCES = ['dovrane', 'onedrive', 'sharepoint'] as const;
export const OWNER_NAME_MAX = 300;
const ownerName = v.pipe(v.string(), v.minLength(1), v.maxLength(OWNER_NAME_MAX));
export const recentFileSchema = v.object({
  source: v.picklist(RECENT_SOURCES),
  id: v.string(),
  title: v.string(),
  kind: v.nullable(v.string()),
  mimeType: v.nullable(v.string()),
  site: v.nullable(v.object({ id: v.string(), name: v.string() })),
  owner: v.nullish(v.object({ name: ownerName }), null),
  mine: v.optional(v.boolean(), false),
  openedAt: instant,
});
export type RecentFile = v.InferOutput<typeof recentFileSchema>;

/** Why something could not be filed: its folder is gone. */
export const TARGET_FOLDER_NOT_FOUND = 'target_folder_not_found';
