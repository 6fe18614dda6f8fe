import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import type { Say, SayResult } from '#lib/bridge/channels/says.ts';
import { failureKind } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { serverClock } from '#lib/bridge/live/hub.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { composerAnswer } from '#lib/runs/composerAnswer.ts';
import { answerInterrupt, interruptsOfThread } from '#lib/runs/openInterrupts.svelte.ts';
import type { ComposerDraft } from '../composer/composerDraft.svelte.ts';
import { clientSayId, deliveredSay, type PendingSay } from '../says/pendingSays.ts';
import { sayRefusal } from '../says/sayRefusal.ts';
import type { OpenThread } from './openThread.svelte.ts';
import { runSlashCommand } from './slashCommands.ts';
import { startAgentRun } from './startAgentRun.ts';
import { noteInThread } from './threadNotices.ts';

/** What leaves the composer at once. */
interface Turn {
  /** As it was typed. */
  text: string;
  message: string;
  priority: 'inline' | 'interrupt';
  attachments: readonly MessageAttachment[];
  /** The draft that it comes from, which goes with it. */
  draftEtag: Promise<string | null>;
}

/**
 * Sends what the composer of a thread holds: a command, an answer to what the agent asks, words for the
 * agent at work, or a new task. What can't be sent comes back into the composer.
 */
export async function sendFromComposer(thread: OpenThread, draft: ComposerDraft): Promise<void> {
  const { attachments } = draft;
  const text = draft.text.trim();
  if (!hasBridge() || !draft.hasContent) return;
  const draftEtag = draft.sentTag();
  noteInThread(thread.id, null);
  if (text.startsWith('/')) return runSlashCommand(thread, draft);
  const isUrgent = text.startsWith('!');
  const message = isUrgent ? text.slice(1).trim() : text;
  if (message === '' && attachments.length === 0) return;
  const priority = isUrgent ? 'interrupt' : 'inline';
  const turn: Turn = { text, message, priority, attachments, draftEtag };
  if (!isUrgent && attachments.length === 0 && (await answerQuestion(thread, draft, message))) {
    return;
  }
  const runId = thread.activeRun;
  if (runId === undefined || !(await sayInto(thread, runId, draft, turn))) {
    await startTurn(thread, draft, turn);
  }
}

/** Takes back words that the agent has not read. */
export async function withdrawSay(thread: OpenThread, say: PendingSay): Promise<void> {
  const { runId: agentId, messageId } = say;
  thread.says.change(messageId, { withdrawing: true });
  try {
    await getBridge().invoke('agent:unsay', { agentId, messageId });
    thread.says.remove(messageId);
  } catch (failure) {
    thread.says.change(messageId, { withdrawing: false });
    const isRead = failureKind(failure) === 'conflict';
    noteInThread(
      thread.id,
      translate(isRead ? 'chat.notice.sayAlreadyRead' : 'chat.notice.sayWithdrawFailed'),
    );
  }
}

/** False when nothing is asked that these words could answer. */
async function answerQuestion(
  thread: OpenThread,
  draft: ComposerDraft,
  message: string,
): Promise<boolean> {
  for (const interrupt of interruptsOfThread(thread.id)) {
    const answers = composerAnswer(interrupt, message);
    if (!answers) continue;
    draft.clear();
    const outcome = await answerInterrupt(interrupt, { answers });
    if (outcome.ok) return true;
    draft.putBack({ text: message });
    // Somebody else has answered already: the words may still be meant for the agent.
    const why = outcome.failure;
    noteInThread(
      thread.id,
      why === undefined ? translate('chat.notice.answeredAlready') : failureText(why),
    );
    return true;
  }
  return false;
}

/** False when nobody works there any more, so that the words have to start a run. */
async function sayInto(
  thread: OpenThread,
  runId: string,
  draft: ComposerDraft,
  turn: Turn,
): Promise<boolean> {
  const { text, message, priority, attachments, draftEtag } = turn;
  const clientId = crypto.randomUUID();
  const messageId = clientSayId(clientId);
  const sentAt = serverClock.now(Date.now());
  const files = attachments.length > 0 && { attachments: [...attachments] };
  thread.says.add({ messageId, runId, content: message, sentAt, sending: true, ...files });
  draft.clear();

  const keep = (notice: string | null) => {
    draft.putBack({ text, attachments });
    noteInThread(thread.id, notice);
    return true;
  };
  try {
    const etag = await draftEtag;
    const result = await sayUntilAnswered({
      agentId: runId,
      message,
      priority,
      clientId,
      ...(etag !== null && { draftEtag: etag }),
      ...files,
    });
    thread.says.remove(messageId);
    if (result.delivered) {
      draft.forgetSent(etag);
      thread.signInAgain = false;
      const waiting = deliveredSay(result);
      if (waiting) thread.says.add(waiting);
      else thread.showMessage(result.message);
      return true;
    }
    if (result.reason === 'too_long') return keep(translate('chat.notice.sayTooLong'));
    if (result.reason === 'stopping') return keep(translate('chat.notice.sayStopping'));
    return false;
  } catch (failure) {
    thread.says.remove(messageId);
    const refusal = sayRefusal(failure);
    if (refusal.kind === 'start') return false;
    thread.signInAgain ||= refusal.noticeKey === null;
    return keep(refusal.noticeKey && translate(refusal.noticeKey));
  }
}

const SAY_ATTEMPTS = 3;
const RETRY_MS = 500;

/** Words may arrive without an answer; sent again under the same id, they are not said twice. */
async function sayUntilAnswered(say: Say, attempt = 1): Promise<SayResult> {
  try {
    return await getBridge().invoke('agent:say', say);
  } catch (failure) {
    if (failureKind(failure) !== 'network' || attempt === SAY_ATTEMPTS) throw failure;
    await new Promise((resolve) => setTimeout(resolve, RETRY_MS * attempt));
    return sayUntilAnswered(say, attempt + 1);
  }
}

async function startTurn(thread: OpenThread, draft: ComposerDraft, turn: Turn): Promise<void> {
  const { text, message, attachments, draftEtag } = turn;
  const takeBack = thread.showTurn(message, attachments);
  draft.clear();
  const options = { ...draft.options };
  const etag = await draftEtag;
  const run = { options, attachments, draftEtag: etag };
  if ((await startAgentRun(thread, message, run)) === 'started') return draft.forgetSent(etag);
  takeBack();
  draft.putBack({ text, attachments });
}
