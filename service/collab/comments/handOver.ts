import type * as v from 'valibot';
import type { handoverResultSchema } from '#lib/bridge/wire/comments.ts';
import type { Artifact } from '../../artifacts/artifacts.ts';
import type { Reachable } from '../../artifacts/assets.ts';
import { kindOf } from '../../artifacts/kinds.ts';
import type { Account } from '../../common/accounts.ts';
import type { Migrations } from '../../common/database.ts';
import type { Service } from '../../common/service.ts';
import { threads } from '../../threads/threads.ts';
import { findComment, type StoredComment } from './storage.ts';

export const handOverMigrations: Migrations = {
  area: 'comment-agents',
  steps: [
    `CREATE TABLE comment_threads (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      artifact_id TEXT NOT NULL REFERENCES artifacts ON DELETE CASCADE,
      thread_id TEXT NOT NULL,
      PRIMARY KEY (account_id, artifact_id)
    ) STRICT, WITHOUT ROWID;`,
  ],
};

type HandedOver = v.InferOutput<typeof handoverResultSchema>;

/** Puts the agent to work that a comment mentions; null when it mentions none. */
export function handOver(
  service: Service,
  { artifact, access }: Reachable,
  { id: accountId }: Account,
  comment: StoredComment,
): HandedOver {
  const { mentions, body } = comment.data;
  if (!mentions.some(({ kind }) => kind === 'agent')) return null;
  if (!access.canWrite) return { handedOver: false, reason: 'agent_not_a_writer' };
  const called = callAgent(service, artifact, accountId, comment, body);
  if (!called) return { handedOver: false, reason: 'agent_failed' };
  keepThread(service, accountId, artifact.id, called.threadId);
  return { handedOver: true, ...called };
}

function callAgent(
  service: Service,
  artifact: Artifact,
  accountId: string,
  comment: StoredComment,
  body: string,
) {
  const place = { artifact: artifact.id, comment: comment.parentId ?? comment.id };
  const { tools, scenario } = kindOf(service, artifact)?.forAgents ?? WRITTEN_TOGETHER;
  const about = findComment(service, artifact.id, place.comment)?.data.anchor;
  const caller = service.handedIn.find(({ callAgent }) => callAgent !== undefined);
  return caller?.callAgent?.({
    accountId,
    threadId: threadOf(service, accountId, artifact.id),
    title: artifact.title,
    words: body.replace(MENTION, '').trim() || body,
    ambient: [
      `The person wrote this as a comment on “${artifact.title}”.`,
      `Its id is ${place.artifact}, and that of the thread of comments ${place.comment}.`,
      about ? `The comment is about this place: ${JSON.stringify(about)}.` : '',
      `Do what is asked with the tools for ${tools}, then answer in the thread of comments.`,
    ].join('\n'),
    calledIn: artifact.id,
    metadata: { commentedOn: { artifactId: artifact.id, title: artifact.title, anchor: about } },
    plays: { scenario, known: place },
  });
}

/** Where no area knows better. */
const WRITTEN_TOGETHER = { tools: 'what is written together', scenario: 'together' };

/** The call itself is no part of what is asked. */
const MENTION = /@Dovrane\b[,:]?\s*/g;

/** The conversation in which this person's agent has worked on the artefact before. */
function threadOf(service: Service, accountId: string, artifactId: string): string | undefined {
  const row = service.database.sql.get`SELECT thread_id FROM comment_threads
    WHERE account_id = ${accountId} AND artifact_id = ${artifactId}`;
  const threadId = row && String(row['thread_id']);
  return threadId && threads.find(service, accountId, threadId) ? threadId : undefined;
}

function keepThread(
  { database: { sql } }: Service,
  accountId: string,
  artifactId: string,
  threadId: string,
): void {
  sql.run`INSERT OR REPLACE INTO comment_threads (account_id, artifact_id, thread_id)
    VALUES (${accountId}, ${artifactId}, ${threadId})`;
}
