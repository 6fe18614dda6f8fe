/*
 * Connects files of the other side with the library: it looks a file up, tells whether it could be
 * copied, and keeps links to it as artifacts. Every lookup also updates the state of the account's
 * existing links to that file when its outcome says something about them. `linkInLibrary` takes
 * what `findLibraryItem` found and makes no request of its own.
 */
import * as v from 'valibot';
import { LARGEST_FILE } from '#lib/bridge/files/blobRoutes.ts';
import { fileCategory } from '#lib/core/files/fileCategory.ts';
import type { M365DriveItemRef, M365Item, M365Link } from '#lib/m365/channels.ts';
import {
  changeArtifact,
  findArtifact,
  makeArtifact,
  type Artifact,
} from '../../artifacts/artifacts.ts';
import type { Service } from '../../common/service.ts';
import type { Connector } from './connector.ts';
import { folderPathOf, type GraphItem } from './graphItem.ts';
import { findItem } from './listFiles.ts';
import { refusedFor, type Refused } from './refusals.ts';

/** What the library calls such a file that stays where it is. */
const LINK = 'm365_link';

interface Found {
  ok: true;
  item: M365Item;
  webUrl: string | null;
}

/** A file as the library could take it. Links to it learn whether it is still there. */
export async function findLibraryItem(
  connector: Connector,
  accountId: string,
  ref: M365DriveItemRef,
): Promise<Found | Refused> {
  const { service } = connector;
  const found = await findItem(connector, accountId, ref.driveId, ref.itemId);
  if (!found.ok) {
    // Only "not_found" and "forbidden" say something about the file itself. After a refusal such
    // as "throttled" the links keep their last state.
    const state = STATES.get(found.reason);
    if (state) noteLinkState(service, accountId, ref, state);
    return found;
  }
  const { item } = found;
  // A folder is refused before any link is touched.
  if (item.folder) return refusedFor('not_a_file');
  noteLinkState(service, accountId, ref, 'ok');
  const { name, webUrl = null, parentReference } = item;
  const source = parentReference?.driveType === 'documentLibrary' ? 'sharepoint' : 'onedrive';
  const folderPath = folderPathOf(item);
  return {
    ok: true,
    webUrl,
    item: { ...ref, name, folderPath, source, copyable: isCopyable(item) },
  };
}

const STATES = new Map<string, M365Link['state']>([
  ['not_found', 'not_found'],
  ['forbidden', 'no_access'],
]);

/**
 * A missing size counts as 0 and passes; a file of exactly `LARGEST_FILE` bytes passes too.
 */
const isCopyable = ({ name, size = 0 }: GraphItem) =>
  fileCategory({ name }) !== 'binary' && size <= LARGEST_FILE;

/** Two links to one file would only be in each other's way: whoever asks again gets the first one. */
export function linkInLibrary(
  service: Service,
  accountId: string,
  { item, webUrl }: Found,
): Pick<Artifact, 'id'> {
  const { driveId, itemId, source, folderPath, name } = item;
  // An existing link is returned as it is, without taking over a new name or folder.
  const [known] = linksTo(service, accountId, item);
  if (known) return known;
  const metadata: M365Link = { driveId, itemId, source, folderPath, webUrl, state: 'ok' };
  return makeArtifact(service, {
    ownerId: accountId,
    kind: LINK,
    title: name,
    metadata: { ...metadata },
    author: { kind: 'person', id: accountId },
  });
}

function linksTo(
  service: Service,
  accountId: string,
  { driveId, itemId }: M365DriveItemRef,
): Artifact[] {
  // Links in the bin do not count, so linking such a file again makes a new one. The account is
  // part of the condition, which keeps other people's links out of both the search and the state
  // changes.
  const rows = service.database.sql.all`SELECT id FROM artifacts
    WHERE account_id = ${accountId} AND kind = ${LINK} AND deleted_at IS NULL
      AND metadata ->> '$.driveId' = ${driveId} AND metadata ->> '$.itemId' = ${itemId}`;
  // A row whose artifact is not found is dropped, since `flatMap` flattens the empty list away.
  return rows.flatMap((row) => findArtifact(service, v.parse(v.string(), row['id'])) ?? []);
}

function noteLinkState(
  service: Service,
  accountId: string,
  ref: M365DriveItemRef,
  state: M365Link['state'],
): void {
  for (const link of linksTo(service, accountId, ref)) {
    // Without this, each lookup would write every link again though nothing had changed.
    if (link.metadata['state'] === state) continue;
    changeArtifact(service, { ...link, metadata: { ...link.metadata, state } });
  }
}
