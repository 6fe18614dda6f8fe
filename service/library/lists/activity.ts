import * as v from 'valibot';
import {
  artifactHistoryEventSchema,
  type ArtifactHistoryEvent,
  type ArtifactOrigin,
} from '#lib/library/channels.ts';
import type { Reachable } from '../../artifacts/assets.ts';
import { historyOf } from '../../artifacts/history.ts';
import { wireAuthor } from '../../artifacts/serveArtifacts.ts';
import { listVersions } from '../../artifacts/versions.ts';
import { iso } from '../../common/clock.ts';
import type { Service } from '../../common/service.ts';
import { threads } from '../../threads/threads.ts';

/** To whom it was given, and in which folders it lay, is for its owner alone. */
const FOR_ALL = ['version', 'renamed'];

/** What happened to an artefact, the newest first. */
export function activityOf(
  service: Service,
  { artifact, access }: Reachable,
  limit: number,
): ArtifactHistoryEvent[] {
  const versions = listVersions(service, artifact.id).map(({ version, at, author }) => ({
    event: { kind: 'version', version } as const,
    at,
    author,
  }));
  const events = [...versions, ...historyOf(service, artifact.id)]
    .filter(({ event }) => access.permission === 'owner' || FOR_ALL.includes(event.kind))
    .toSorted((one, other) => other.at - one.at)
    .slice(0, limit)
    .map(({ event, at, author }) => ({ ...event, at: iso(at), by: wireAuthor(service, author) }));
  return v.parse(v.array(artifactHistoryEventSchema), events);
}

/** The person's own conversations that have an artefact, the newest first. */
export function threadsOf(
  service: Service,
  accountId: string,
  { artifact }: Reachable,
  limit: number,
): ArtifactOrigin[] {
  const { id, originThreadId, createdAt } = artifact;
  const rows = service.database.sql.all`SELECT thread_id AS threadId, at FROM brought_artifacts
    WHERE artifact_id = ${id} AND account_id = ${accountId} ORDER BY at DESC`;
  const brought = v.parse(broughtRows, rows).map((row) => ({ ...row, via: 'attached' as const }));
  const made = originThreadId
    ? [{ threadId: originThreadId, at: createdAt, via: 'origin' as const }]
    : [];
  return [...brought, ...made]
    .flatMap(({ threadId, at, via }) => {
      const thread = threads.find(service, accountId, threadId);
      return thread ? [{ threadId, title: thread.data.title, via, at: iso(at) }] : [];
    })
    .slice(0, limit);
}

const broughtRows = v.array(v.object({ threadId: v.string(), at: v.number() }));
