/*
 * Finds an item from the names a person would use, in two steps: first the drive, then the path
 * inside it. Without a site the drive is the person's own; with one, the sites are searched page
 * by page and then the libraries of the match. A refusal at any step is handed back unchanged.
 */
import { pathPart, readGraph } from './callGraph.ts';
import type { Connector } from './connector.ts';
import { graphItemSchema, type GraphItem } from './graphItem.ts';
import { ownDrive } from './listFiles.ts';
import { refusedFor, type Refused } from './refusals.ts';
import { listLibraries, listSites } from './sites.ts';

/** A file or folder as people name it: by the folders that lead there. */
export interface NamedPlace {
  /** Empty for the top. */
  path: string;
  /** The name of a SharePoint site; without one it is the person's OneDrive. */
  site?: string | undefined;
  /** One of the site's libraries; its first one unless named. */
  library?: string | undefined;
}

export async function itemAtPath(
  connector: Connector,
  accountId: string,
  { path, ...place }: NamedPlace,
): Promise<{ ok: true; driveId: string; item: GraphItem } | Refused> {
  const drive = await driveNamed(connector, accountId, place);
  if (!drive.ok) return drive;
  const { driveId } = drive;
  // Empty parts are dropped before each name is encoded by itself: "/Reports//2024/" becomes
  // "root:/Reports/2024", and "" or "/" leads to the top folder.
  const names = path.split('/').filter(Boolean).map(pathPart);
  const at = names.length > 0 ? `root:/${names.join('/')}` : 'items/root';
  const call = { path: `/drives/${pathPart(driveId)}/${at}` };
  const answer = await readGraph(connector, accountId, call, graphItemSchema);
  return answer.ok ? { ok: true, driveId, item: answer.read } : answer;
}

async function driveNamed(
  connector: Connector,
  accountId: string,
  { site, library }: Omit<NamedPlace, 'path'>,
): Promise<{ ok: true; driveId: string } | Refused> {
  if (site === undefined) return ownDrive(connector, accountId);
  let after: string | undefined;
  do {
    const listed = await listSites(connector, accountId, after);
    if (!listed.ok) return listed;
    const found = listed.sites.find(({ displayName }) => isSame(displayName, site));
    if (found) {
      const libraries = await listLibraries(connector, accountId, found.id);
      if (!libraries.ok) return libraries;
      // Without a library name the first entry matches at once, so the order of the list decides.
      const wanted = libraries.items.find(
        ({ name }) => library === undefined || isSame(name, library),
      );
      return wanted ? { ok: true, driveId: wanted.driveId } : refusedFor('not_found');
    }
    // The search stops at the first site of that name; later pages are read only while none has
    // matched.
    after = listed.next ?? undefined;
  } while (after !== undefined);
  return refusedFor('not_found');
}

/**
 * Only the name that was asked for is trimmed, so " finance " finds "Finance".
 */
const isSame = (one: string, other: string) => one.toLowerCase() === other.trim().toLowerCase();
