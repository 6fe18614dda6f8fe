import type { Service } from '../common/service.ts';

const WINDOW = 200_000;
/** The instructions and tools that an agent carries into every turn. */
const OVERHEAD = 14_000;
const LETTERS_PER_TOKEN = 4;

/** How full the window of an agent is that has read a thread, in tokens. */
export function contextUse({ database: { sql } }: Service, threadId: string) {
  const row = sql.get`SELECT sum(length(content)) AS letters FROM messages
    WHERE thread_id = ${threadId}`;
  const said = Math.ceil(Number(row?.['letters'] ?? 0) / LETTERS_PER_TOKEN);
  // What no longer fits is summed up.
  const conversationTokens = Math.min(said, WINDOW - OVERHEAD);
  return {
    percentLeft: 100 * (1 - (OVERHEAD + conversationTokens) / WINDOW),
    fixedOverheadTokens: OVERHEAD,
    conversationTokens,
    effectiveWindow: WINDOW,
  };
}
