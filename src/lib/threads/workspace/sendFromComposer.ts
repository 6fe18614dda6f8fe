import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { createQueues } from '#lib/bridge/access/sharedRuns.ts';
import { failureKind } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { serverClock } from '#lib/bridge/live/hub.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { composerAnswer } from '#lib/runs/composerAnswer.ts';
import { answerInterrupt, interruptsOfThread } from '#lib/runs/openInterrupts.svelte.ts';
import type { ComposerDraft, Outgoing } from '../composer/composerDraft.svelte.ts';
import { clientSayId, deliveredSay, type PendingSay } from '../says/pendingSays.ts';
import { sayRefusal } from '../says/sayRefusal.ts';
import { holdMessage, pendingUploadsOf, releaseMessage } from '../uploads/pendingUploads.svelte.ts';
import { uploadsArrived } from '../uploads/uploadFiles.ts';
import type { BesideArtifact } from './besideArtifact.svelte.ts';
import { composerContext, projectOfThread } from './composerContext.ts';
import type { OpenThread } from './openThread.svelte.ts';
import { isCommand, runSlashCommand } from './slashCommands.ts';
import { startAgentRun } from './startAgentRun.ts';
import { noteInThread } from './threadNotices.ts';
import { findRuns } from './threadsOfPage.ts';
import { untilAnswered } from '../untilAnswered.ts';

interface Turn {
  /** As they were typed. */
  words: Outgoing;
  message: string;
  priority: 'inline' | 'interrupt';
  /** What stood beside the conversation then. */
  about: BesideArtifact | undefined;
}

/** The agent that the first words start is the one that the next ones are for. */
const inTurn = createQueues();

/**
 * Sends what the composer of a thread holds: a command, an answer to what the agent asks, words for the
 * agent at work, or a new task. What can't be sent comes back into the composer.
 */
export async function sendFromComposer(
  thread: OpenThread,
  draft: ComposerDraft,
  about?: BesideArtifact,
): Promise<void> {
  const text = draft.text.trim();
  const hasUploads = pendingUploadsOf(thread.id).length > 0;
  if (!hasBridge() || !(draft.hasContent || hasUploads)) return;
  noteInThread(thread.id, null);
  if (isCommand(text)) return runSlashCommand(thread, draft, about);
  if (hasUploads) return sendWithFiles(thread, draft, about);
  const isUrgent = text.startsWith('!');
  const message = isUrgent ? text.slice(1).trim() : text;
  const hasFiles = draft.attachments.length > 0;
  if (message === '' && !hasFiles) return;
  const answer = isUrgent || hasFiles ? undefined : answerFor(thread, message);
  const words = draft.take();
  if (answer) return answerQuestion(thread, answer, words);
  const turn: Turn = { words, message, priority: isUrgent ? 'interrupt' : 'inline', about };
  showSending(thread, turn);
  await inTurn(thread.id, () => deliver(thread, draft, turn));
}

/** Words wait for the files that go with them. If one does not arrive, everything stays where it is. */
async function sendWithFiles(
  thread: OpenThread,
  draft: ComposerDraft,
  about: BesideArtifact | undefined,
): Promise<void> {
  const { id } = thread;
  if (!holdMessage(id)) return;
  const haveArrived = await uploadsArrived(projectOfThread(id), composerContext(id));
  if (releaseMessage(id) && haveArrived) await sendFromComposer(thread, draft, about);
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

/** Undefined when nothing is asked that these words could answer. */
function answerFor(thread: OpenThread, message: string) {
  for (const interrupt of interruptsOfThread(thread.id)) {
    const answers = composerAnswer(interrupt, message);
    if (answers) return { interrupt, answers };
  }
  return undefined;
}

async function answerQuestion(
  thread: OpenThread,
  { interrupt, answers }: NonNullable<ReturnType<typeof answerFor>>,
  words: Outgoing,
): Promise<void> {
  const outcome = await answerInterrupt(interrupt, { answers });
  if (outcome.ok) return words.arrived();
  words.comeBack();
  // Somebody else has answered already: the words may still be meant for the agent.
  const why = outcome.failure;
  noteInThread(
    thread.id,
    why === undefined ? translate('chat.notice.answeredAlready') : failureText(why),
  );
}

/** Words are seen from the moment they leave the composer. */
function showSending(thread: OpenThread, { words, message: content }: Turn): void {
  const { id, attachments } = words;
  const sentAt = serverClock.now(Date.now());
  thread.says.add({
    messageId: clientSayId(id),
    runId: thread.activeRun ?? '',
    content,
    sentAt,
    sending: true,
    ...(attachments.length > 0 && { attachments }),
  });
}

async function deliver(thread: OpenThread, draft: ComposerDraft, turn: Turn): Promise<void> {
  // Somebody may be at work there of whom the page has not heard yet.
  if (thread.activeRun === undefined) await findRuns(thread);
  const runId = thread.activeRun;
  const isSettled = runId !== undefined && (await sayInto(thread, runId, turn));
  thread.says.remove(clientSayId(turn.words.id));
  if (!isSettled) await startTurn(thread, draft, turn);
}

/** False when nobody works there any more, so that the words have to start a run. */
async function sayInto(thread: OpenThread, runId: string, turn: Turn): Promise<boolean> {
  const { words, message, priority } = turn;
  const keep = (notice: string | null) => {
    words.comeBack();
    noteInThread(thread.id, notice);
    return true;
  };
  try {
    const draftEtag = await words.draftEtag;
    const say = {
      agentId: runId,
      message,
      priority,
      clientId: words.id,
      ...(draftEtag !== null && { draftEtag }),
      ...(words.attachments.length > 0 && { attachments: words.attachments }),
    };
    const result = await untilAnswered(() => getBridge().invoke('agent:say', say));
    if (result.delivered) {
      words.arrived(draftEtag);
      thread.signInAgain = false;
      const waiting = deliveredSay(result);
      if (waiting) thread.addSay(waiting);
      else thread.showMessage(result.message);
      return true;
    }
    if (result.reason === 'too_long') return keep(translate('chat.notice.sayTooLong'));
    if (result.reason === 'stopping') return keep(translate('chat.notice.sayStopping'));
    return false;
  } catch (failure) {
    const refusal = sayRefusal(failure);
    if (refusal.kind === 'start') return false;
    thread.signInAgain ||= refusal.noticeKey === null;
    return keep(refusal.noticeKey && translate(refusal.noticeKey));
  }
}

async function startTurn(thread: OpenThread, draft: ComposerDraft, turn: Turn): Promise<void> {
  const { words, message, about } = turn;
  const { id, attachments } = words;
  const takeBack = thread.showTurn(message, attachments);
  const options = { ...draft.options };
  const draftEtag = await words.draftEtag;
  const outcome = await startAgentRun(thread, message, {
    id,
    options,
    attachments,
    draftEtag,
    about,
  });
  if (outcome === 'started') return words.arrived(draftEtag);
  takeBack();
  words.comeBack();
}
