import { goto } from '$app/navigation';
import { navigating, page } from '$app/state';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import type {
  ProblemDocument,
  StartedFile,
  ThreadStart,
  ThreadStartResult,
} from '#lib/bridge/channels/threadStart.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { keyedMemo, type KeyedMemo } from '#lib/core/keyedMemo.ts';
import { startHref, threadArtifactHref, threadHref } from '#lib/core/routes/threads.ts';
import { refreshProjectsAndThreads } from '../projectsAndThreads.svelte.ts';
import { bringUploader } from '../uploads/bringUploader.ts';
import { mayHaveArrived, untilAnswered } from '../untilAnswered.ts';
import { handOverFirstRequest, handOverStartSettings } from './handOvers.ts';
import { runSettingsOf, type StartSettings } from './startSettings.ts';
import { threadTitleFromRequest } from './threadTitleFromRequest.ts';

export interface StartOptions {
  /** Of the thread; the same words sent again under it start no second one. */
  id?: string;
  projectId?: string | null;
  title?: string;
  /** Picked, and uploaded by the start. */
  files?: readonly File[];
  /** Uploaded already. */
  stored?: readonly StartedFile[];
  /** The id of an artefact to work on. */
  attach?: string;
  settings?: StartSettings;
  /** The draft that the request comes from; it goes with the request. */
  draftEtag?: string | null;
  /** The request is safe with the service. */
  onstarted?: () => void;
  /** Its page is about to open. */
  onopening?: (threadId: string) => void;
}

export interface StartedConversation {
  threadId: string;
  /** Why no agent answers; the thread and its message are there. */
  runRefused?: ProblemDocument;
}

/**
 * Starts a conversation, and opens it for whoever has not left the page meanwhile. Nothing without a
 * bridge; rejects when it cannot be started.
 */
export async function startConversation(
  request: string,
  options: StartOptions = {},
): Promise<StartedConversation | undefined> {
  if (!hasBridge()) return undefined;
  if (isChannelAvailable('thread:start')) return startThreadWithFirstRequest(request, options);
  return createThreadForRequest(request, options);
}

/** An uploaded file, as the first message of a conversation names it. */
export function startedFile({ name, sha256 = '', size, mimeType }: MessageAttachment): StartedFile {
  return { name, sha256, sizeBytes: size, mimeType };
}

/** Opens the start page with a request to go on writing. */
export async function openStartWithPrompt(
  prompt: string,
  { attach }: { attach?: string } = {},
): Promise<void> {
  await goto(startHref(null, { prompt, ...(attach !== undefined && { attach }) }));
}

/** The id of the last start that may have arrived without an answer: the same start sends it again. */
let lastStart: KeyedMemo | null = null;

export async function startThreadWithFirstRequest(
  request: string,
  options: StartOptions,
): Promise<StartedConversation> {
  const { projectId, title, files = [], stored = [], attach, settings, draftEtag } = options;
  const { pathname } = page.url;
  const uploaded = files.length > 0 ? await (await bringUploader()).uploadAll(files) : [];
  const attached = [...stored, ...uploaded.map(startedFile)];
  const digests = attached.map(({ sha256 }) => sha256).toSorted();
  const values = JSON.stringify([request.trim(), digests, attach ?? null, projectId ?? null]);
  const memo = keyedMemo(lastStart, values, () => options.id ?? crypto.randomUUID());
  lastStart = memo;
  const { threadId, runRefused } = await sendStart(memo, {
    id: memo.key,
    ...(projectId && { projectId }),
    ...(title && { title }),
    message: { content: request },
    ...(attached.length > 0 && { files: attached }),
    ...(attach && { attachDocument: bareArtifactId(attach) }),
    run: runSettingsOf(settings),
    ...(draftEtag && { draftEtag }),
  });
  if (settings) handOverStartSettings(threadId, settings);
  options.onstarted?.();
  await refreshProjectsAndThreads();
  // Nobody is taken away from where they have gone since, or are going.
  if (!navigating.to && page.url.pathname === pathname) {
    options.onopening?.(threadId);
    const address = threadHref(threadId);
    // What it is about stands beside it.
    await goto(attach ? threadArtifactHref(threadId, bareArtifactId(attach)) : address);
  }
  return { threadId, ...(runRefused && { runRefused }) };
}

/** Its id keeps a second sending from making a second thread, also when the person sends it again. */
async function sendStart(memo: KeyedMemo, start: ThreadStart): Promise<ThreadStartResult> {
  try {
    const result = await untilAnswered(() => getBridge().invoke('thread:start', start));
    forget(memo);
    return result;
  } catch (failure) {
    if (!mayHaveArrived(failure)) forget(memo);
    throw failure;
  }
}

/** Another start may have taken the memo's place meanwhile. */
function forget(memo: KeyedMemo): void {
  if (lastStart === memo) lastStart = null;
}

/** Where the service cannot start a thread, the new thread's page sends the request. */
async function createThreadForRequest(
  request: string,
  { projectId = null, files = [], attach, settings, onstarted, onopening }: StartOptions,
): Promise<StartedConversation> {
  const threadId = await getBridge().invoke('thread:create', { projectId });
  if (settings) handOverStartSettings(threadId, settings);
  await openTitledThread(threadId, threadTitleFromRequest(request), () => {
    handOverFirstRequest(threadId, request, { files, ...(attach !== undefined && { attach }) });
    onstarted?.();
    onopening?.(threadId);
  });
  return { threadId };
}

/** Names a new thread and opens it; `beforeOpening` leaves what its page is to take. */
export async function openTitledThread(
  threadId: string,
  title: string,
  beforeOpening: () => void,
): Promise<void> {
  await getBridge().invoke('thread:update-title', { threadId, title });
  beforeOpening();
  await refreshProjectsAndThreads();
  await goto(threadHref(threadId));
}
