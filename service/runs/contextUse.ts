import type { Service } from '../common/service.ts';
import { countLetters } from '../threads/messages.ts';
import type { Run } from './runs.ts';

const WINDOW = 200_000;
/** The instructions and tools that an agent carries into every turn. */
const OVERHEAD = 14_000;
const LETTERS_PER_TOKEN = 4;

/** How full the window of a run's agent is, which has read the thread, in tokens. */
export function contextUse(service: Service, { accountId, threadId, thinking }: Run) {
  if (thinking?.use) {
    const { fixed, all, window } = thinking.use;
    return {
      percentLeft: Math.max(0, 100 * (1 - all / window)),
      fixedOverheadTokens: fixed,
      conversationTokens: Math.max(0, all - fixed),
      effectiveWindow: window,
    };
  }
  const said = Math.ceil(countLetters(service, accountId, threadId) / LETTERS_PER_TOKEN);
  // What no longer fits is summed up.
  const conversationTokens = Math.min(said, WINDOW - OVERHEAD);
  return {
    percentLeft: 100 * (1 - (OVERHEAD + conversationTokens) / WINDOW),
    fixedOverheadTokens: OVERHEAD,
    conversationTokens,
    effectiveWindow: WINDOW,
  };
}
