import type { AgentCall, CalledAgent } from '../area/agentCall.ts';
import type { Artifact } from '../artifacts/artifacts.ts';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';
import { threads } from '../threads/threads.ts';

export const agentThreadMigrations: Migrations = {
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

/**
 * Puts this person's agent to work on an artefact, in the conversation in which it has done so before. Undefined when none can
 * be called.
 */
export function callAgentOn(
  service: Service,
  artifact: Artifact,
  accountId: string,
  call: Pick<AgentCall, 'words' | 'ambient' | 'metadata' | 'plays'>,
): CalledAgent | undefined {
  const caller = service.handedIn.find(({ callAgent }) => callAgent !== undefined);
  const called = caller?.callAgent?.({
    ...call,
    accountId,
    threadId: threadOf(service, accountId, artifact.id),
    title: artifact.title,
    calledIn: artifact.id,
  });
  if (called) keepThread(service, accountId, artifact.id, called.threadId);
  return called;
}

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
