import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { randomUUID } from 'node:crypto';
import type * as v from 'valibot';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import type {
  CommentRecord,
  importedCommentsSchema,
  newCommentSchema,
} from '#lib/bridge/wire/comments.ts';
import type { Words } from '../../area/scenario.ts';
import { readersOf } from '../../artifacts/access.ts';
import type { Artifact } from '../../artifacts/artifacts.ts';
import type { Reachable } from '../../artifacts/assets.ts';
import { iso } from '../../common/clock.ts';
import { refuseStale } from '../../common/etag.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { nameOf, type NamedPerson } from '../../settings/profile.ts';
import {
  changeComment,
  findComment,
  findSent,
  insertComment,
  isImported,
  removeComment,
  type CommentData,
  type StoredComment,
} from './storage.ts';

const NOTHING: Omit<CommentData, 'body'> = {
  authorId: null,
  fileAuthor: null,
  mentions: [],
  anchor: null,
  resolvedBy: null,
  resolvedAt: null,
  updatedAt: null,
};

type Written = v.InferOutput<typeof newCommentSchema>;

/** The comment, and whether it was there already: pages send again what was not answered. */
export function writeComment(
  service: Service,
  { artifact, access }: Reachable,
  authorId: string,
  { clientId, body, mentions, anchor, parentId: answered }: Written,
): { comment: StoredComment; isNew: boolean } | Refusal {
  const sent = findSent(service, artifact.id, clientId);
  if (sent?.deleted) return refuse(409, 'This comment was deleted.', { reason: 'deleted' });
  if (sent) return { comment: sent, isNew: false };
  if (!access.canComment) return refuse(403, 'You may read this, and not comment on it.');
  const parentId = answered ?? null;
  const parent = parentId === null ? undefined : findComment(service, artifact.id, parentId);
  if (parentId !== null && (!parent || parent.deleted || parent.parentId !== null)) {
    return notFound('comment');
  }
  const data = { ...NOTHING, authorId, body, mentions, anchor: parentId === null ? anchor : null };
  const comment = keep(service, artifact, () =>
    insertComment(service, artifact.id, {
      id: randomUUID(),
      parentId,
      clientId,
      data,
      createdAt: service.clock.now(),
    }),
  );
  return { comment, isNew: true };
}

/** What an agent says in a thread, for the person who called it. */
export function replyAsAgent(
  service: Service,
  artifact: Artifact,
  { parentId, agentOf, body }: { parentId: string; agentOf: string; body: string },
): StoredComment | undefined {
  const parent = findComment(service, artifact.id, parentId);
  if (!parent || parent.deleted) return undefined;
  const thread = parent.parentId ?? parent.id;
  return writeAsAgent(service, artifact, { parentId: thread, agentOf, body });
}

export function writeAsAgent(
  service: Service,
  artifact: Artifact,
  {
    parentId,
    ...said
  }: { parentId: string | null } & Pick<CommentData, 'agentOf' | 'body'> &
    Partial<Pick<CommentData, 'anchor'>>,
): StoredComment {
  return keep(service, artifact, () =>
    insertComment(service, artifact.id, {
      id: randomUUID(),
      parentId,
      data: { ...NOTHING, ...said },
      createdAt: service.clock.now(),
    }),
  );
}

export function setStatus(
  service: Service,
  { artifact, access }: Reachable,
  accountId: string,
  id: string,
  status: 'open' | 'resolved',
): StoredComment | Refusal {
  const comment = present(service, artifact, id);
  if (!comment) return notFound('comment');
  if (!access.canComment) return refuse(403, 'You may read this, and not comment on it.');
  const at = service.clock.now();
  const resolved = status === 'resolved';
  return keep(service, artifact, () =>
    changeComment(service, artifact.id, comment, {
      resolvedBy: resolved ? accountId : null,
      resolvedAt: resolved ? at : null,
      updatedAt: at,
    }),
  );
}

/** Somebody who edits has seen where its place went. */
export function moveAnchor(
  service: Service,
  { artifact, access }: Reachable,
  id: string,
  anchor: CommentAnchor,
  ifMatch: string | undefined,
): StoredComment | Refusal {
  const comment = present(service, artifact, id);
  if (!comment) return notFound('comment');
  if (!access.canWrite) return refuse(403, 'You may not change this.');
  const stale = refuseStale({ ifMatch }, etagOf(comment));
  if (stale) return stale;
  return keep(service, artifact, () => changeComment(service, artifact.id, comment, { anchor }));
}

export function deleteComment(
  service: Service,
  { artifact, access }: Reachable,
  accountId: string,
  id: string,
): Refusal | undefined {
  const comment = present(service, artifact, id);
  if (!comment) return notFound('comment');
  if (!mayDelete(comment, access.canWrite, accountId)) {
    return refuse(403, 'Only the author or an editor deletes a comment.');
  }
  keep(service, artifact, () => removeComment(service, artifact.id, comment));
  return undefined;
}

type Imported = v.InferOutput<typeof importedCommentsSchema>['comments'][number];

/** Those of a file that are known by their key are left as they are, also when they were deleted since. */
export function importComments(
  service: Service,
  artifact: Artifact,
  comments: readonly Imported[],
): void {
  const insert = (
    { author, body, createdAt }: Pick<Imported, 'author' | 'body' | 'createdAt'>,
    more: { parentId: string | null; importKey?: string; data?: Partial<CommentData> },
  ) => {
    const at = Date.parse(createdAt);
    const data = { ...NOTHING, fileAuthor: author, body, ...more.data };
    const { parentId, importKey = null } = more;
    const id = randomUUID();
    return insertComment(service, artifact.id, { id, parentId, importKey, data, createdAt: at });
  };
  keep(service, artifact, () => {
    for (const { key, resolved, anchor, replies, ...words } of comments) {
      if (isImported(service, artifact.id, key)) continue;
      const resolvedAt = resolved ? Date.parse(words.createdAt) : null;
      const { id } = insert(words, {
        parentId: null,
        importKey: key,
        data: { anchor, resolvedAt },
      });
      for (const reply of replies) insert(reply, { parentId: id });
    }
  });
}

/** Changes comments, and tells everybody who may read them. */
function keep<Result>(service: Service, artifact: Artifact, act: () => Result): Result {
  return service.database.transaction(() => {
    const result = act();
    for (const reader of readersOf(service, artifact)) {
      service.events.note(reader, 'comments.changed', { artifactId: artifact.id });
    }
    return result;
  });
}

function present(service: Service, artifact: Artifact, id: string): StoredComment | undefined {
  const comment = findComment(service, artifact.id, id);
  return comment?.deleted ? undefined : comment;
}

function mayDelete({ data }: StoredComment, canWrite: boolean, accountId: string): boolean {
  return canWrite || data.authorId === accountId || data.agentOf === accountId;
}

function etagOf({ changed }: StoredComment): string {
  return String(changed);
}

/** A comment as pages get it; `accountId` is who asks. */
export function wireComment(
  service: Service,
  { access }: Reachable,
  accountId: string,
  comment: StoredComment,
): CommentRecord {
  const { id, parentId, clientId, createdAt, data } = comment;
  const { authorId, agentOf, fileAuthor, body, mentions, anchor, resolvedBy } = data;
  return {
    id,
    clientId,
    parentId,
    author:
      agentOf === undefined ? nameOf(service, authorId) : agentFor(service, agentOf, accountId),
    fileAuthor,
    body,
    mentions: mentions.map((mention) => {
      if (mention.kind === 'agent') return { kind: 'agent', name: AGENT };
      const person = nameOf(service, mention.id);
      return { kind: 'person', id: mention.id, name: person?.name ?? null, removed: !person };
    }),
    anchor,
    status: data.resolvedAt === null ? 'open' : 'resolved',
    resolvedBy: nameOf(service, resolvedBy),
    resolvedAt: iso(data.resolvedAt),
    createdAt: iso(createdAt),
    updatedAt: iso(data.updatedAt),
    canDelete: mayDelete(comment, access.canWrite, accountId),
    etag: etagOf(comment),
  };
}

/** How people call the agent, in every language. */
export const AGENT = 'Dovrane';

const AGENT_FOR: Words = {
  en: 'Agent for {{name}}',
  fr: 'Agent de {{name}}',
  de: 'Agent von {{name}}',
  it: 'Agente di {{name}}',
  es: 'Agente de {{name}}',
  pt: 'Agente de {{name}}',
};

/** What an agent says stands under the name of whoever called it, in the reader's language. */
function agentFor(service: Service, accountId: string, readerId: string): NamedPerson | null {
  const person = nameOf(service, accountId);
  const locale = resolveLocale(service.accounts.find(readerId)?.locale);
  return person && { ...person, name: AGENT_FOR[locale].replace('{{name}}', person.name) };
}
