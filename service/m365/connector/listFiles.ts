import * as v from 'valibot';
import type { M365Sort, MicrosoftListingAsk, WireListing } from '#lib/m365/channels.ts';
import { pathPart, readGraph } from './callGraph.ts';
import type { Connector } from './connector.ts';
import { readCursor, writeCursor, type Cursor } from './cursors.ts';
import {
  folderPathOf,
  graphItemSchema,
  graphPageSchema,
  kindOfName,
  readItem,
  type GraphItem,
} from './graphItem.ts';
import { refusedFor, type Refused } from './refusals.ts';

const PAGE = 200;
/** The other side ends a search there. */
const MOST_FOUND = 500;

const ORDERS: Readonly<Record<M365Sort, { member: string; usual: 'asc' | 'desc' }>> = {
  name: { member: 'name', usual: 'asc' },
  recent: { member: 'lastModifiedDateTime', usual: 'desc' },
  size: { member: 'size', usual: 'desc' },
};

/** One page of the person's OneDrive, or of another drive. */
export async function listFiles(
  connector: Connector,
  accountId: string,
  { driveId: asked, ...ask }: MicrosoftListingAsk & { driveId?: string },
): Promise<{ ok: true; listing: WireListing } | Refused> {
  const cursor: Cursor | undefined =
    ask.after === undefined ? FIRST : readCursor(connector, ask.after);
  if (!cursor) return refusedFor('cursor_gone');
  const own = asked === undefined ? await ownDrive(connector, accountId) : undefined;
  if (own && !own.ok) return own;
  const driveId = asked ?? own?.driveId ?? '';

  const [page, folder] = await Promise.all([
    readGraph(
      connector,
      accountId,
      { path: cursor.next || firstPage(driveId, ask) },
      graphPageSchema,
    ),
    ask.folder === undefined ? undefined : findItem(connector, accountId, driveId, ask.folder),
  ]);
  if (!page.ok) return page;
  if (folder && !folder.ok) return folder;

  const { value, '@odata.nextLink': nextLink } = page.read;
  const seen = cursor.seen + value.length;
  const next = nextLink === undefined ? null : writeCursor({ next: nextLink, seen });
  const items = value.filter(({ root }) => !root).map((item) => readItem(item, driveId));
  const { kind } = ask;
  return {
    ok: true,
    listing: {
      driveId,
      // The other side knows no kinds, so a page can be short and have another one after it.
      items: kind
        ? items.filter((item) => item.kind === 'file' && kindOfName(item.name) === kind)
        : items,
      next,
      more: next !== null,
      folder: folder ? openFolder(folder.item, driveId) : null,
      truncated: ask.q !== undefined && next === null && seen >= MOST_FOUND,
    },
  };
}

const FIRST: Cursor = { next: '', seen: 0 };

function firstPage(
  driveId: string,
  { folder, q, sort = 'name', dir }: MicrosoftListingAsk,
): string {
  if (q !== undefined)
    return `/me/drive/search(q='${encodeURIComponent(q.replaceAll("'", "''"))}')`;
  const { member, usual } = ORDERS[sort];
  const query = new URLSearchParams({ $top: String(PAGE), $orderby: `${member} ${dir ?? usual}` });
  return `${itemPath(driveId, folder ?? 'root')}/children?${query}`;
}

export const itemPath = (driveId: string, itemId: string) =>
  `/drives/${pathPart(driveId)}/items/${pathPart(itemId)}`;

export async function findItem(
  connector: Connector,
  accountId: string,
  driveId: string,
  itemId: string,
): Promise<{ ok: true; item: GraphItem } | Refused> {
  const call = { path: itemPath(driveId, itemId) };
  const answer = await readGraph(connector, accountId, call, graphItemSchema);
  return answer.ok ? { ok: true, item: answer.read } : answer;
}

function openFolder(item: GraphItem, driveId: string): NonNullable<WireListing['folder']> {
  const { id, name, webUrl, parentReference } = item;
  const liesAtTop = /root:?$/.test(parentReference?.path ?? 'root:');
  return {
    driveId,
    itemId: id,
    name,
    webUrl: webUrl ?? null,
    parentItemId: liesAtTop ? null : (parentReference?.id ?? null),
    folderPath: folderPathOf(item),
  };
}

const driveSchema = v.object({ id: v.string() });

export async function ownDrive(
  connector: Connector,
  accountId: string,
): Promise<{ ok: true; driveId: string } | Refused> {
  const known = connector.ownDrives.get(accountId);
  if (known !== undefined) return { ok: true, driveId: known };
  const answer = await readGraph(connector, accountId, { path: '/me/drive' }, driveSchema);
  if (!answer.ok) return answer;
  connector.ownDrives.set(accountId, answer.read.id);
  return { ok: true, driveId: answer.read.id };
}
