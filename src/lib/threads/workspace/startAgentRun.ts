import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import type { DraftOptions } from '#lib/bridge/channels/drafts.ts';
import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import { permissionModeOf } from '#lib/bridge/channels/turnSettings.ts';
import { failureKind, needsThePerson } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { currentLocale, translate } from '#lib/core/translate.svelte.ts';
import { assistantNameOfThread } from '../assistantName.ts';
import { refreshProjectsAndThreads, threadRows } from '../projectsAndThreads.svelte.ts';
import { threadTitleFromRequest } from '../start/threadTitleFromRequest.ts';
import { noteBrought, type BesideArtifact } from './besideArtifact.svelte.ts';
import type { OpenThread } from './openThread.svelte.ts';
import { runRefusalText } from './runRefusalText.ts';
import { noteInThread, noteUnreached } from './threadNotices.ts';
import { beginRun } from './threadsOfPage.ts';
import { mayHaveArrived, untilAnswered } from '../untilAnswered.ts';
import type { WorkshopView } from '../workshop/workshopAmbient.ts';

interface RunOptions {
  /** Of the message: however often it is sent, one agent takes it. */
  id?: string;
  options: DraftOptions;
  attachments?: readonly MessageAttachment[];
  /** The draft that the task comes from; it goes with it. */
  draftEtag?: string | null;
  /** The artefact to work on. */
  about?: Pick<BesideArtifact, 'id' | 'comesAlong' | 'deck'> | undefined;
}

/** The failure kinds that say that a thread is no longer there for this person. */
const WITHDRAWN = new Set(['not_found', 'forbidden', 'gone']);

/** Has an agent work on a task. "lost": it does not, and the thread's notice says why. */
export async function startAgentRun(
  thread: OpenThread,
  objective: string,
  { id = crypto.randomUUID(), options, attachments = [], draftEtag = null, about }: RunOptions,
): Promise<'started' | 'lost'> {
  if (!hasBridge() || !(await mayStart(thread))) return 'lost';
  const { id: threadId } = thread;
  const workshopAmbient = about?.deck && (await ambientOf(about.deck, objective));
  const listed = threadRows().find(({ id }) => id === threadId);
  const start = {
    id,
    name: listed?.title ?? translate('chat.newConversation'),
    objective,
    threadId,
    permissionMode: permissionModeOf(options.permMode),
    locale: currentLocale(),
    draftEtag,
    ...(options.effort && { reasoningEffort: options.effort }),
    ...(options.calibre && { model: options.calibre }),
    ...(about && { activeArtifactId: about.id }),
    ...(about?.comesAlong && { bringArtifactId: about.id }),
    ...(workshopAmbient && { workshopAmbient }),
    ...(attachments.length > 0 && { attachments: [...attachments] }),
  };
  thread.sent.add(id);
  try {
    const runId = await untilAnswered(() => getBridge().invoke('agent:start', start));
    beginRun(thread, { id: runId, status: 'queued' });
  } catch (failure) {
    if (!mayHaveArrived(failure) || !(await thread.holds(id))) return refuse(thread, failure);
  }
  thread.signInAgain = false;
  if (about?.comesAlong) noteBrought(threadId, about.id);
  if (listed?.title === null) void nameThread(threadId, objective);
  return 'started';
}

/** Where the person is in the deck that is open, for the agent. */
async function ambientOf(deck: WorkshopView, message: string): Promise<string> {
  const { buildWorkshopAmbient } = await import('../workshop/workshopAmbient.ts');
  return buildWorkshopAmbient(deck, message);
}

/** Asks first whether a run may start now, so that nothing is begun that can't go on. */
async function mayStart(thread: OpenThread): Promise<boolean> {
  try {
    const { ok } = await getBridge().invoke('llm:probe');
    if (!ok) noteInThread(thread.id, translate('chat.notice.signedOut'));
    return ok;
  } catch (failure) {
    if (!askToSignIn(thread, failure)) {
      const agent = assistantNameOfThread(thread.id);
      const why = failureText(failure);
      noteFailure(thread, failure, translate('chat.notice.llmPreflightFailed', { agent, why }));
    }
    return false;
  }
}

function refuse(thread: OpenThread, failure: unknown): 'lost' {
  if (askToSignIn(thread, failure)) return 'lost';
  const notice = WITHDRAWN.has(failureKind(failure))
    ? translate('chat.notice.threadWithdrawn')
    : translate('chat.notice.runStartFailed', { why: runRefusalText(failure) });
  noteFailure(thread, failure, notice);
  return 'lost';
}

function noteFailure({ id }: OpenThread, failure: unknown, text: string): void {
  if (failureKind(failure) === 'network') noteUnreached(id, text);
  else noteInThread(id, text);
}

function askToSignIn(thread: OpenThread, failure: unknown): boolean {
  const isRefused = needsThePerson(failure) || failureKind(failure) === 'unauthorized';
  thread.signInAgain ||= isRefused;
  return isRefused;
}

/** The next task tries again when this one fails. */
async function nameThread(threadId: string, objective: string): Promise<void> {
  try {
    const title = threadTitleFromRequest(objective);
    await getBridge().invoke('thread:update-title', { threadId, title });
    await refreshProjectsAndThreads();
  } catch {
    console.debug('[chat] the thread kept its name: the titling was refused');
  }
}
