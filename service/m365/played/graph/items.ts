import type { Hono } from 'hono';
import * as v from 'valibot';
import { MEGABYTE, readBody, readBytes, refuseLarge } from '../../../common/body.ts';
import { keepContent } from '../../../common/contents.ts';
import type { Service } from '../../../common/service.ts';
import { part } from '../../../common/sqlPart.ts';
import { personName } from '../accounts.ts';
import { deleteItem, placeItem, writeFile } from '../changes.ts';
import { rootOf } from '../drives.ts';
import { fault, NOT_FOUND } from '../fault.ts';
import { childNamed, foldersAbove, type Item } from '../items.ts';
import { BY_NAME, pageOfItems, type Order } from '../pages.ts';
import { giveToken } from '../tokens.ts';
import { versionsOf } from '../versions.ts';
import { wireDrive, wireGrant, wireItems, wireVersion } from '../wire.ts';
import { openItem, pageAnswer, refuse, type GraphContext, type GraphEnv } from './answers.ts';

const MOST_LISTED = 200;

const changeSchema = v.object({
  name: v.optional(v.string()),
  parentReference: v.optional(v.object({ id: v.string() })),
});

/** What can be read and changed of the items of a drive, at both of its addresses. */
export function serveItems(app: Hono<GraphEnv>, service: Service): void {
  for (const drive of ['/me/drive', '/drives/:drive']) {
    app.get(drive, (c) => {
      const opened = openItem(service, c);
      return opened.ok ? c.json(wireDrive(opened.drive)) : refuse(c, opened);
    });
    app.get(`${drive}/root:/:path{.+}`, (c) => atPath(service, c));
    app.get(`${drive}/root/children`, (c) => listChildren(service, c));
    app.get(`${drive}/items/:item/children`, (c) => listChildren(service, c));
    app.get(`${drive}/items/:item`, (c) => {
      const opened = openItem(service, c);
      return opened.ok ? answerItem(service, c, opened.item) : refuse(c, opened);
    });
    app.delete(`${drive}/items/:item`, (c) => {
      const opened = openItem(service, c);
      if (!opened.ok) return refuse(c, opened);
      if (opened.item.parentId === null) return refuse(c, fault(400, 'invalidRequest'));
      const deleted = deleteItem(service, changeBy(c, opened.item));
      return deleted.ok ? c.body(null, 204) : refuse(c, deleted);
    });
    app.patch(`${drive}/items/:item`, async (c) => {
      const wish = await readBody(c, changeSchema);
      if ('refused' in wish) return wish.refused;
      const opened = openItem(service, c);
      if (!opened.ok) return refuse(c, opened);
      const { name, parentReference } = wish.body;
      const change = changeBy(c, opened.item);
      const placed = placeItem(service, change, { name, parentId: parentReference?.id });
      return placed.ok ? answerItem(service, c, placed.item) : refuse(c, placed);
    });
    app.get(`${drive}/items/:item/content`, (c) => {
      const opened = openItem(service, c);
      if (!opened.ok) return refuse(c, opened);
      if (opened.item.isFolder) return refuse(c, fault(400, 'invalidRequest'));
      const about = `${opened.drive.id}/${opened.item.id}`;
      const token = giveToken(service, 'download', c.get('account').email, about);
      return c.redirect(new URL(`/download/${token}`, c.req.url).href, 302);
    });
    app.put(`${drive}/items/:item{[^/]+:}/:name{[^/]+:}/content`, (c) => upload(service, c));
    app.get(`${drive}/items/:item/permissions`, (c) => {
      const opened = openItem(service, c);
      if (!opened.ok) return refuse(c, opened);
      const above = foldersAbove(service, opened.item).toReversed();
      const value = [
        ...opened.item.grants.map((grant, at) => wireGrant(grant, at)),
        ...above.flatMap((folder) =>
          folder.grants.map((grant, at) => wireGrant(grant, at, folder)),
        ),
      ];
      return c.json({ value });
    });
    app.get(`${drive}/items/:item/versions`, (c) => {
      const opened = openItem(service, c);
      if (!opened.ok) return refuse(c, opened);
      return c.json({ value: versionsOf(service, opened.item).map(wireVersion) });
    });
  }
}

const answerItem = (service: Service, c: GraphContext, item: Item) =>
  c.json(wireItems(service, [item])[0]);

const changeBy = (c: GraphContext, item: Item) => ({
  item,
  by: personName(c.get('account').email),
  ifMatch: c.req.header('If-Match'),
});

function listChildren(service: Service, c: GraphContext) {
  const opened = openItem(service, c);
  if (!opened.ok) return refuse(c, opened);
  const asked = Number(c.req.query('$top') ?? MOST_LISTED);
  const page = pageOfItems(service, {
    from: c.req.query('$skiptoken') ?? orderOf(c.req.query('$orderby')),
    size: Math.min(Math.max(1, asked || MOST_LISTED), MOST_LISTED),
    where: part`parent_id = ${opened.item.id}`,
  });
  if (!page.ok) return refuse(c, page);
  return pageAnswer(c, wireItems(service, page.items), page.token);
}

const COLUMNS = new Map<string, Order['column']>([
  ['name', 'name_key'],
  ['lastModifiedDateTime', 'modified_at'],
  ['size', 'size'],
]);

function orderOf(asked = 'name'): Order {
  const [member = '', way] = asked.split(' ');
  const column = COLUMNS.get(member);
  return column ? { column, descending: way === 'desc' } : BY_NAME;
}

function atPath(service: Service, c: GraphContext) {
  const opened = openItem(service, c);
  if (!opened.ok) return refuse(c, opened);
  let item: Item | undefined = rootOf(service, opened.drive);
  for (const name of (c.req.param('path') ?? '').split('/')) {
    item = item && childNamed(service, item.id, name);
  }
  return item ? answerItem(service, c, item) : refuse(c, NOT_FOUND);
}

const LARGEST_UPLOAD = 250 * MEGABYTE;

async function upload(service: Service, c: GraphContext) {
  const [id = '', name = ''] = [c.req.param('item'), c.req.param('name')].map(withoutColon);
  const bytes = await readBytes(c.req.raw, LARGEST_UPLOAD);
  if (!bytes) return refuseLarge(c);
  const opened = openItem(service, c, id);
  if (!opened.ok) return refuse(c, opened);
  const written = writeFile(service, c.get('account'), {
    parent: opened.item,
    name,
    content: { sha256: keepContent(service, bytes), size: bytes.length },
    replaces: c.req.query('@microsoft.graph.conflictBehavior') !== 'fail',
  });
  return written.ok ? answerItem(service, c, written.item) : refuse(c, written);
}

const withoutColon = (text = '') => text.slice(0, -1);
