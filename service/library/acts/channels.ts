import * as v from 'valibot';
import { actRoutes, librarySelectionSchema } from '#lib/library/channels.ts';
import { reachable } from '../../artifacts/assets.ts';
import { MEGABYTE } from '../../common/body.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { emptySoon } from '../trash/emptyTrash.ts';
import { countTrash, move, pin, purge, restore, setProject, trash } from './acts.ts';
import { changeFolder, createFolder, wireFolder } from './folders.ts';
import { undo } from './undo.ts';

/** A list of 50,000 of which every second one was unticked. */
const limit = 4 * MEGABYTE;
const select = librarySelectionSchema;
const id = v.nullable(v.string());
const name = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(200));

const { 'library:archiveSelection': _, ...routes } = actRoutes;

export const actChannels = answerChannels(routes, {
  'library:trashSelection': endpoint({
    limit,
    body: v.object({ select, dryRun: v.optional(v.boolean()) }),
    handle: ({ service, account, body }) =>
      reply((body.dryRun ? countTrash : trash)(service, account.id, body.select)),
  }),
  'library:moveSelection': endpoint({
    limit,
    body: v.object({ select, targetFolderId: id }),
    handle: ({ service, account, body }) =>
      replyWith(move(service, account.id, body.select, body.targetFolderId)),
  }),
  'library:restoreSelection': endpoint({
    limit,
    body: v.object({ select }),
    handle: ({ service, account, body }) => reply(restore(service, account.id, body.select)),
  }),
  'library:pinSelection': endpoint({
    limit,
    body: v.object({ select, pinned: v.boolean() }),
    handle: ({ service, account, body }) =>
      reply(pin(service, account.id, body.select, body.pinned)),
  }),
  'library:purgeSelection': endpoint({
    limit,
    body: v.object({ select }),
    handle({ service, account, body }) {
      const purged = purge(service, account.id, body.select);
      emptySoon(service);
      return reply(purged);
    },
  }),
  'library:undo': endpoint({
    handle: ({ service, account, params }) => replyWith(undo(service, account.id, params.id)),
  }),
  'artifact:setFolder': endpoint({
    body: v.object({ folderId: id }),
    handle({ service, account, params: { artifactId }, body }) {
      const own = ownArtifact(service, account.id, artifactId);
      if (!own.ok) return own;
      const only = { artifactIds: [own.id], folderIds: [] };
      return replyWith(move(service, account.id, only, body.folderId));
    },
  }),
  'artifact:setProject': endpoint({
    body: v.object({ projectId: id }),
    handle({ service, account, params: { artifactId }, body }) {
      const own = ownArtifact(service, account.id, artifactId);
      if (!own.ok) return own;
      return replyWith(setProject(service, account.id, own.id, body.projectId));
    },
  }),
  'folder:create': endpoint({
    body: v.object({ name, parentFolderId: v.optional(id), projectId: v.optional(id) }),
    handle({ service, account, body }) {
      const made = createFolder(service, account.id, body);
      return isRefusal(made) ? made : reply(wireFolder(made), { status: 201 });
    },
  }),
  'folder:update': endpoint({
    body: v.object({ name: v.optional(name), parentFolderId: v.optional(id) }),
    handle({ service, account, params, body }) {
      const changed = changeFolder(service, account.id, params.folderId, body);
      return isRefusal(changed) ? changed : reply(wireFolder(changed));
    },
  }),
});

const isRefusal = (result: object): result is Refusal => 'ok' in result;

function replyWith<Answer extends object>(result: Answer | Refusal) {
  return isRefusal(result) ? result : reply(result);
}

/** Where something lies is for its owner to say. */
function ownArtifact(
  service: Service,
  accountId: string,
  named: string,
): { ok: true; id: string } | Refusal {
  const found = reachable(service, accountId, named);
  if (!found) return notFound('artefact');
  return found.access.permission === 'owner'
    ? { ok: true, id: found.artifact.id }
    : refuse(403, 'Only its owner says where it lies.');
}
