import type { Translate } from '#lib/core/texts/dictionary.ts';
import { KINDS, kindOf } from './kinds/all.ts';
import type { CallKind, PendingHint } from './kinds/call.ts';
import type { Kind } from './kinds/kind.ts';
import type { OpCard, OpCardBuilder, ToolResult } from './kinds/opCard.ts';

const isCallKind = (kind: Kind): kind is CallKind => 'cardOf' in kind;
const CALLS: readonly CallKind[] = Object.values<Kind>(KINDS).filter(isCallKind);

/** The card of a call; null for a tool that a line tells well enough. */
export function opCardOf(
  toolName: string,
  argsJson: string,
  id: string,
  timestamp: number,
  runId?: string,
): OpCard | null {
  for (const kind of CALLS) {
    const card = kind.cardOf(toolName, argsJson, id, timestamp, runId);
    if (card) return card;
  }
  return null;
}

/** The card with what came of its call. */
export function settleOpCard(
  card: OpCard,
  output: string,
  { status, notRun, ...result }: ToolResult,
  pendingHint?: PendingHint,
): OpCard {
  const kind = kindOf(card);
  if (!isCallKind(kind)) return card;
  if (notRun) return kind.notRun(card, typeof notRun === 'string' ? notRun : undefined);
  return kind.settled(card, { ...result, output, failed: status === 'failed', pendingHint });
}

/** Makes and settles the cards of a feed's calls. */
export function opCardBuilder(t: Translate): OpCardBuilder {
  const hint = fileHint(t);
  return {
    opCardOf,
    settleOpCard: (card, output, result) => settleOpCard(card, output, result, hint),
  };
}

/** What tools answer when an edit does not fit the file. An agent reads it again and goes on. */
const DOES_NOT_FIT =
  /not found in (?:the )?file|no match|more than one|multiple matches|not unique|read (?:it|the file) first|(?:changed|modified) since/i;

/** Says that a failed change of a file is not the agent's last word. */
function fileHint(t: Translate): PendingHint {
  return (action, output) =>
    ['edit', 'write', 'append'].includes(action) && DOES_NOT_FIT.test(output)
      ? t('chat.fileRetried')
      : undefined;
}
