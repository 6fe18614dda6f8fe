import * as v from 'valibot';
import {
  driveItemRefSchema,
  M365_DELETE_BATCH,
  M365_DIRECTIONS,
  M365_KINDS,
  M365_SORTS,
  m365LibraryRoutes,
  m365Routes,
} from '#lib/m365/channels.ts';
import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import { answerChannels, endpoint, reply, type AnsweredChannel } from '../../common/endpoints.ts';
import type { Connector } from './connector.ts';
import type { Copies } from './copies.ts';
import { deleteItems } from './deleteItems.ts';
import { fetchFile } from './fetchFile.ts';
import { changeItem, permissionsOf, versionsOf } from './itemDetails.ts';
import { findLibraryItem, linkInLibrary } from './libraryFiles.ts';
import { listFiles } from './listFiles.ts';
import { toRefusal } from './refusals.ts';
import { listLibraries, listSites, searchSite, searchSites, siteAt, wireSite } from './sites.ts';

const { driveId, itemId } = driveItemRefSchema.entries;
const searchText = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(200));
const after = v.optional(v.string());
const versionedItem = v.object({ driveId, itemId, eTag: v.pipe(v.string(), v.minLength(1)) });

const listingAsk = v.pipe(
  v.object({
    folder: v.optional(itemId),
    q: v.optional(searchText),
    sort: v.optional(v.picklist(M365_SORTS)),
    order: v.optional(v.picklist(M365_DIRECTIONS)),
    kind: v.optional(v.picklist(M365_KINDS)),
    after,
  }),
  v.transform(({ order: dir, ...ask }) => ({ ...ask, dir })),
);

export function fileChannels(connector: Connector): AnsweredChannel[] {
  return answerChannels(m365Routes, {
    'm365:files': endpoint({
      query: listingAsk,
      async handle({ account, query }) {
        const listed = await listFiles(connector, account.id, query);
        return listed.ok ? reply(listed.listing) : toRefusal(listed);
      },
    }),
    'm365:driveItems': endpoint({
      query: listingAsk,
      async handle({ account, params: { driveId }, query }) {
        const listed = await listFiles(connector, account.id, {
          ...query,
          q: undefined,
          driveId,
        });
        return listed.ok ? reply(listed.listing) : toRefusal(listed);
      },
    }),
    'm365:deleteItems': endpoint({
      body: v.object({
        items: v.pipe(v.array(versionedItem), v.minLength(1), v.maxLength(M365_DELETE_BATCH)),
      }),
      handle: async ({ account, body: { items } }) =>
        reply(await deleteItems(connector, account.id, items)),
    }),
    'm365:renameItem': endpoint({
      body: v.object({ ...versionedItem.entries, name: v.pipe(v.string(), v.maxLength(400)) }),
      async handle({ account, body: { name, ...item } }) {
        const changed = await changeItem(connector, account.id, item, { name });
        return changed.ok ? reply(changed.item) : toRefusal(changed);
      },
    }),
    'm365:permissions': endpoint({
      query: driveItemRefSchema,
      async handle({ account, query }) {
        const found = await permissionsOf(connector, account.id, query);
        return found.ok ? reply({ entries: found.entries }) : toRefusal(found);
      },
    }),
    'm365:versions': endpoint({
      query: driveItemRefSchema,
      async handle({ account, query }) {
        const found = await versionsOf(connector, account.id, query);
        return found.ok ? reply({ items: found.items }) : toRefusal(found);
      },
    }),
    'm365:sites': endpoint({
      query: v.object({ after }),
      async handle({ account, query }) {
        const listed = await listSites(connector, account.id, query.after);
        if (!listed.ok) return toRefusal(listed);
        return reply({ items: listed.sites.map(wireSite), next: listed.next });
      },
    }),
    'm365:sitesSearch': endpoint({
      query: v.object({ q: searchText, after }),
      async handle({ account, query }) {
        const found = await searchSites(connector, account.id, query);
        return found.ok ? reply({ sites: found.sites, next: found.next }) : toRefusal(found);
      },
    }),
    'm365:libraries': endpoint({
      async handle({ account, params: { siteId } }) {
        const listed = await listLibraries(connector, account.id, siteId);
        return listed.ok ? reply({ items: listed.items }) : toRefusal(listed);
      },
    }),
    'm365:siteSearch': endpoint({
      query: v.object({ q: searchText, after }),
      async handle({ account, params: { siteId }, query }) {
        const at = await siteAt(connector, account.id, siteId);
        if (!at.ok) return toRefusal(at);
        const found = await searchSite(connector, account.id, at.site, query);
        return found.ok ? reply({ items: found.items, next: found.next }) : toRefusal(found);
      },
    }),
  });
}

const { 'library:openedElsewhere': _ofTheLibrary, ...libraryRoutes } = m365LibraryRoutes;

export function libraryFileChannels(connector: Connector, copies: Copies): AnsweredChannel[] {
  return answerChannels(libraryRoutes, {
    'library:m365Item': endpoint({
      query: driveItemRefSchema,
      async handle({ account, query }) {
        const found = await findLibraryItem(connector, account.id, query);
        return found.ok ? reply(found.item) : toRefusal(found);
      },
    }),
    'library:link': endpoint({
      body: driveItemRefSchema,
      async handle({ service, account, body }) {
        const found = await findLibraryItem(connector, account.id, body);
        if (!found.ok) return toRefusal(found);
        return reply({ id: linkInLibrary(service, account.id, found).id }, { status: 201 });
      },
    }),
    'library:copy': endpoint({
      body: driveItemRefSchema,
      async handle({ account, body }) {
        const copied = await copies.take(account.id, body);
        return copied.ok ? reply({ id: copied.id }, { status: 201 }) : copied;
      },
    }),
    'm365:fetchAttachment': endpoint({
      body: driveItemRefSchema,
      async handle({ account, body }) {
        const found = await findLibraryItem(connector, account.id, body);
        if (!found.ok) return toRefusal(found);
        const fetched = await fetchFile(connector, account.id, body);
        if (!fetched.ok) return toRefusal(fetched);
        const { name } = found.item;
        const { sha256, size } = fetched;
        return reply({ attachment: { name, mimeType: sentTypeOf(name), size, sha256 } });
      },
    }),
  });
}
