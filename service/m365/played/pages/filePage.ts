import type { Context, Hono } from 'hono';
import { html } from 'hono/html';
import { fileCategory } from '#lib/core/files/fileCategory.ts';
import { mimeOfPath } from '#lib/core/files/mediaTypes.ts';
import { readForm, refuseLarge } from '../../../common/body.ts';
import { sendContent, sendStream } from '../../../common/sendContent.ts';
import type { Env, Service } from '../../../common/service.ts';
import { part } from '../../../common/sqlPart.ts';
import { fileAddress, libraryAddress, PLAYED_PAGES } from '../addresses.ts';
import { openFile } from '../contents.ts';
import { restoreItem, writeVersion } from '../changes.ts';
import { findDrive, rootOf, sitesOf, drivesOf } from '../drives.ts';
import { findItem, itemsWhere, type Item } from '../items.ts';
import { BY_NAME, pageOfItems } from '../pages.ts';
import { browserAccount } from './browserAccount.ts';
import { actButton, playedPage, wordsFor, type Html } from './layout.ts';

const COLLEAGUE = 'Bo Lindqvist';
const MOST_LISTED = 500;
const FILE = `${PLAYED_PAGES}/files/:drive/:item`;
const BIN = `${PLAYED_PAGES}/files/:drive/_layouts/15/RecycleBin.aspx`;

/** The pages to which the addresses of files, folders and sites lead, with what a colleague can do there. */
export function serveFiles(app: Hono<Env>, service: Service): void {
  const driveFor = (c: Context) =>
    findDrive(service, browserAccount(service, c)?.email ?? '', c.req.param('drive') ?? '');
  const itemFor = (c: Context): Item | undefined => {
    const drive = driveFor(c);
    const id = c.req.param('item') ?? '';
    if (!drive) return undefined;
    return id === 'Documents' ? rootOf(service, drive) : findItem(service, drive.id, id);
  };

  app.get(FILE, (c) => {
    const item = itemFor(c);
    if (!item) return missing(c);
    return playedPage(c, item.name, item.isFolder ? listOf(service, item) : fileView(c, item));
  });
  app.post(FILE, async (c) => {
    const item = itemFor(c);
    if (!item) return missing(c);
    const form = await readForm(c.req.raw);
    if (!form) return refuseLarge(c);
    const { act } = form;
    const { sql } = service.database;
    if (act === 'opens') {
      sql.run`UPDATE played_items SET opened_by = ${COLLEAGUE} WHERE id = ${item.id}`;
    } else if (act === 'closes') {
      sql.run`UPDATE played_items SET opened_by = NULL WHERE id = ${item.id}`;
    } else if (act === 'changes') writeVersion(service, item, COLLEAGUE);
    return c.redirect(c.req.path, 303);
  });
  app.get(`${FILE}/content`, (c) => {
    const item = itemFor(c);
    if (!item || item.isFolder) return missing(c);
    const { sha256, name } = item;
    if (sha256 !== null) return sendContent(c, service, { path: name, sha256 });
    c.header('Content-Type', mimeOfPath(name) ?? 'application/octet-stream');
    return sendStream(c, () => openFile(service, item));
  });

  app.get(BIN, (c) => {
    const drive = driveFor(c);
    if (!drive) return missing(c);
    const words = wordsFor(c);
    const deleted = itemsWhere(
      service,
      part`drive_id = ${drive.id} AND deleted_at IS NOT NULL
        ORDER BY deleted_at DESC, name_key LIMIT ${MOST_LISTED}`,
    );
    const lines = deleted.map(
      ({ id, name }) =>
        html`<li>
          <form method="post">
            ${name}<button class="quiet" name="item" value="${id}">${words.restore}</button>
          </form>
        </li>`,
    );
    const content =
      lines.length > 0
        ? html`<ul>
            ${lines}
          </ul>`
        : html`<p>${words.binEmpty}</p>`;
    return playedPage(c, words.bin, content);
  });
  app.post(BIN, async (c) => {
    const drive = driveFor(c);
    const form = await readForm(c.req.raw);
    if (!form) return refuseLarge(c);
    const { item: id = '' } = form;
    const [item] = drive ? itemsWhere(service, part`id = ${id} AND drive_id = ${drive.id}`) : [];
    if (item) restoreItem(service, item);
    return c.redirect(c.req.path, 303);
  });

  app.get(`${PLAYED_PAGES}/sites/:site`, (c) => {
    const sites = sitesOf(service, browserAccount(service, c)?.email ?? '');
    const site = sites.find(({ id }) => id === c.req.param('site'));
    if (!site) return missing(c);
    const libraries = drivesOf(service, site.id).map(
      ({ id, name }) => html`<li><a href="${libraryAddress(id)}">${name}</a></li>`,
    );
    return playedPage(
      c,
      site.name,
      html`<ul>
        ${libraries}
      </ul>`,
    );
  });
}

function missing(c: Context) {
  const { title, missing } = wordsFor(c);
  return playedPage(c, title, html`<p>${missing}</p>`, 404);
}

function listOf(service: Service, { id, driveId }: Item): Html {
  const where = part`parent_id = ${id}`;
  const page = pageOfItems(service, { from: BY_NAME, size: MOST_LISTED, where });
  const items = page.ok ? page.items : [];
  return html`<ul>
    ${items.map(
      (item) => html`<li><a href="${fileAddress(driveId, item.id)}">${item.name}</a></li>`,
    )}
  </ul>`;
}

function fileView(c: Context, item: Item): Html {
  const words = wordsFor(c);
  const content = `${c.req.path}/content`;
  return html`${preview(item, content)}
    <p><a href="${content}?download=1" download="${item.name}">${words.download}</a></p>
    <h2>${words.colleague}</h2>
    <div class="acts">
      ${item.openedBy === null ? actButton('opens', words.opens) : actButton('closes', words.closes)}
      ${actButton('changes', words.changes)}
    </div>`;
}

/** What a browser shows by itself. */
function preview({ name }: Item, content: string): Html | '' {
  switch (fileCategory({ name })) {
    case 'image':
      return html`<img src="${content}" alt="${name}" />`;
    case 'audio':
      return html`<audio src="${content}" controls></audio>`;
    case 'pdf':
    case 'text':
      return html`<iframe src="${content}" title="${name}"></iframe>`;
    default:
      return '';
  }
}
