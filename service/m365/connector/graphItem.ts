import * as v from 'valibot';
import { fileCategory } from '#lib/core/files/fileCategory.ts';
import type { driveItemSchema, M365Kind } from '#lib/m365/channels.ts';

const person = v.optional(
  v.object({ user: v.optional(v.object({ displayName: v.optional(v.string()) })) }),
);

const ownMembers = {
  id: v.string(),
  name: v.string(),
  eTag: v.optional(v.string()),
  size: v.optional(v.number()),
  webUrl: v.optional(v.string()),
  lastModifiedDateTime: v.optional(v.string()),
  lastModifiedBy: person,
  parentReference: v.optional(
    v.object({
      driveId: v.optional(v.string()),
      driveType: v.optional(v.string()),
      id: v.optional(v.string()),
      path: v.optional(v.string()),
    }),
  ),
  folder: v.optional(v.object({ childCount: v.optional(v.number()) })),
  root: v.optional(v.object({})),
  shared: v.optional(v.object({})),
};

/** An item as the file API words it; one that lies in somebody else's drive has it all in `remoteItem`. */
export const graphItemSchema = v.object({
  ...ownMembers,
  remoteItem: v.optional(v.object(ownMembers)),
});
export type GraphItem = v.InferOutput<typeof graphItemSchema>;

export const graphPageSchema = v.object({
  value: v.array(graphItemSchema),
  '@odata.nextLink': v.optional(v.string()),
});

export type WireDriveItem = v.InferInput<typeof driveItemSchema>;

/** `driveId` is that of the drive that was asked, for an answer that does not repeat it. */
export function readItem(given: GraphItem, driveId: string): WireDriveItem {
  const item = given.remoteItem ?? given;
  return {
    driveId: item.parentReference?.driveId ?? driveId,
    itemId: item.id,
    name: item.name,
    kind: item.folder ? 'folder' : 'file',
    webUrl: item.webUrl ?? null,
    // What others share is theirs to change.
    eTag: given.remoteItem ? null : (item.eTag ?? null),
    shared: given.remoteItem !== undefined || item.shared !== undefined,
    folderPath: given.remoteItem ? null : folderPathOf(item),
    lastModified: item.lastModifiedDateTime ?? null,
    modifiedBy: personIn(item),
    childCount: item.folder?.childCount ?? null,
    size: item.size ?? null,
  };
}

export function personIn({ lastModifiedBy }: Pick<GraphItem, 'lastModifiedBy'>) {
  const displayName = lastModifiedBy?.user?.displayName;
  return displayName === undefined ? null : { displayName };
}

/** The names of the folders around it, of which the path gives each as a part of an address. */
export function folderPathOf({
  parentReference,
}: Pick<GraphItem, 'parentReference'>): string | null {
  const [, path] = /root:\/?(.*)$/.exec(parentReference?.path ?? '') ?? [];
  if (path === undefined) return null;
  try {
    return decodeURIComponent(path);
  } catch {
    // A name with a "%" that stands for itself.
    return path;
  }
}

const KINDS: Readonly<Partial<Record<ReturnType<typeof fileCategory>, M365Kind>>> = {
  presentation: 'dvp',
  image: 'image',
  video: 'video',
  audio: 'audio',
};

/** What the library would call a file of this name. */
export function kindOfName(name: string): M365Kind {
  return /\.html?$/i.test(name) ? 'html' : (KINDS[fileCategory({ name })] ?? 'document');
}
