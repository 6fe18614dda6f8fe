import * as v from 'valibot';
import {
  LIBRARY_SORTS,
  listFilterSchema,
  listRoutes,
  RECENCY_PERIODS,
  SORT_DIRECTIONS,
  TRASH_SORTS,
} from '#lib/library/channels.ts';
import { m365LibraryRoutes, openedElsewhereSchema } from '#lib/m365/channels.ts';
import { reachable } from '../../artifacts/assets.ts';
import { foldersOf } from '../../artifacts/folders.ts';
import { lastStamp } from '../../artifacts/stamps.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { pageQuery } from '../../common/paging.ts';
import { notFound } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { wireFolder } from '../acts/folders.ts';
import { listTrash } from '../trash/trashList.ts';
import { activityOf, threadsOf } from './activity.ts';
import { listArtifacts } from './artifactList.ts';
import { countArtifacts, libraryStats } from './counts.ts';
import { noteOpened, noteOpenedElsewhere, recentFiles } from './opened.ts';
import { listRow } from './rows.ts';

const {
  'artifact:covers': _covers,
  'library:sharedByMe': _sharedByMe,
  'library:sharedSeen': _sharedSeen,
  'library:sharedUnseen': _sharedUnseen,
  ...routes
} = listRoutes;

const { 'library:openedElsewhere': openedElsewhere } = m365LibraryRoutes;

const { limit } = pageQuery(50, 200);
const few = v.object({ limit });
const sorted = { order: v.optional(v.picklist(SORT_DIRECTIONS)), ...pageQuery(50, 200) };
const { pinned: _pinned, recency: _recency, ...filter } = listFilterSchema.entries;

export const listChannels = answerChannels(
  { ...routes, 'library:openedElsewhere': openedElsewhere },
  {
    'artifact:list': endpoint({
      query: v.object({
        ...filter,
        ...sorted,
        recency: v.optional(v.picklist(RECENCY_PERIODS)),
        pinned: v.optional(
          v.pipe(
            v.literal('true'),
            v.transform(() => true as const),
          ),
        ),
        orderBy: v.optional(v.picklist(LIBRARY_SORTS)),
        total: v.optional(v.string()),
      }),
      handle({ service, account, query }) {
        const { orderBy: sort, order: dir, limit, after, total, ...filter } = query;
        // Before the rows are read: what changes meanwhile has a later one.
        const asOf = String(lastStamp(service));
        const page = listArtifacts(service, account.id, { filter, sort, dir, limit, after });
        if (!page.ok) return page;
        const counted = total === 'true' && {
          total: countArtifacts(service, account.id, filter),
          counts: libraryStats(service, account.id),
        };
        const artifacts = page.ids.map((id) => listRow(service, account.id, id));
        return reply({ artifacts, asOf, ...counted }, { next: page.next });
      },
    }),
    'artifact:listTrash': endpoint({
      query: v.object({
        ...sorted,
        orderBy: v.optional(v.picklist(TRASH_SORTS), 'deleted'),
        kind: v.optional(v.string()),
      }),
      handle({ service, account, query: { orderBy: sort, order: dir, ...page } }) {
        const asOf = String(lastStamp(service));
        const listed = listTrash(service, account.id, { sort, dir, ...page });
        if (!listed.ok) return listed;
        const { items, total, next } = listed;
        return reply({ items, total, asOf }, { next });
      },
    }),
    'library:folders': endpoint({
      handle({ service, account }) {
        const asOf = String(lastStamp(service));
        return reply({ folders: wireFolders(service, account.id), asOf });
      },
    }),
    'folder:list': endpoint({
      handle: ({ service, account }) => reply(wireFolders(service, account.id)),
    }),
    'library:recents': endpoint({
      query: few,
      handle: ({ service, account, query }) =>
        reply({ items: recentFiles(service, account.id, query.limit) }),
    }),
    'library:activity': endpoint({
      query: few,
      handle({ service, account, params: { artifactId }, query }) {
        const found = reachable(service, account.id, artifactId);
        if (!found) return notFound('artefact');
        return reply({ items: activityOf(service, found, query.limit) });
      },
    }),
    'library:threads': endpoint({
      query: few,
      handle({ service, account, params: { artifactId }, query }) {
        const found = reachable(service, account.id, artifactId);
        if (!found) return notFound('artefact');
        return reply({ items: threadsOf(service, account.id, found, query.limit) });
      },
    }),
    'artifact:opened': endpoint({
      handle({ service, account, params: { artifactId } }) {
        const found = reachable(service, account.id, artifactId);
        if (!found) return notFound('artefact');
        noteOpened(service, account.id, found.artifact.id);
        return reply({});
      },
    }),
    'library:openedElsewhere': endpoint({
      body: openedElsewhereSchema,
      handle({ service, account, body }) {
        noteOpenedElsewhere(service, account.id, body);
        return reply({});
      },
    }),
  },
);

const wireFolders = (service: Service, accountId: string) =>
  foldersOf(service, accountId).map(wireFolder);
