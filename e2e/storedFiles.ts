import { randomUUID } from 'node:crypto';
import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import type { Service } from '../service/common/service.ts';
import { addMessage } from '../service/threads/messages.ts';
import { writeFile } from '../service/threads/threadFiles.ts';
import { storeRun } from './storedThread.ts';

interface Answered {
  question: string;
  answer: string;
  /** What the agent wrote, by path. */
  wrote?: Readonly<Record<string, string | Uint8Array>>;
  /** So many files were too large to keep. */
  tooLarge?: number;
}

/** Stores a question and the answer of an agent that wrote some files on the way. */
export function storeAnswer(
  service: Service,
  accountId: string,
  threadId: string,
  { question, answer, wrote = {}, tooLarge = 0 }: Answered,
): void {
  const { sql, transaction } = service.database;
  const runId = randomUUID();
  const at = service.clock.now();
  transaction(() => {
    storeRun(service, accountId, threadId, { id: runId, createdAt: at });
    const about = { runId, at };
    addMessage(service, accountId, threadId, { ...about, role: 'user', content: question });
    const files = Object.entries(wrote).map(([relPath, content]) => {
      const { sha256, size } = writeFile(service, { accountId, threadId }, relPath, content);
      return { relPath, sha256, sizeBytes: size, mimeType: sentTypeOf(relPath) };
    });
    const event = {
      eventId: randomUUID(),
      eventType: 'sandbox.files_pushed',
      payload: { files, skipped: { ignored: 0, tooLarge } },
      runId,
      agentId: runId,
      createdAt: new Date(at + 1).toISOString(),
      category: 'info',
      level: 'L2',
      text: 'Keeps the files',
    };
    sql.run`INSERT INTO run_frames (run_id, thread_id, name, data)
      VALUES (${runId}, ${threadId}, 'live', ${JSON.stringify(event)})`;
    addMessage(service, accountId, threadId, {
      runId,
      at: at + 2,
      role: 'assistant',
      content: answer,
      metadata: { nodeIds: [`${runId}-1`] },
    });
  });
}
