import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import type { ReplyMode } from '#lib/bridge/wire/mailReplies.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import type { Sender } from './mailDraft.ts';
import type { MailMessage } from './records.ts';

export interface ComposeData {
  accounts: readonly Sender[];
  /** One that was begun before the page was loaded. */
  draft: { id: string; payload: Readonly<Record<string, unknown>> } | null;
  answers: { id: string; accountId: string; message: MailMessage } | null;
  replyMode: ReplyMode;
  /** The mail that the person wants to answer or to write on cannot be read. */
  isUnread: boolean;
  error: string | null;
}

const REPLY_MODES = ['reply', 'replyAll', 'forward'] as const satisfies readonly ReplyMode[];

export async function loadCompose({
  url,
  fetch,
}: Pick<LoadEvent, 'url' | 'fetch'>): Promise<ComposeData> {
  const { searchParams: asked } = url;
  const data: ComposeData = {
    accounts: [],
    draft: null,
    answers: null,
    replyMode: REPLY_MODES.find((mode) => mode === asked.get('mode')) ?? 'reply',
    isUnread: false,
    error: null,
  };
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return data;
  const [draftId, answeredId] = [asked.get('draft'), asked.get('answers')];
  try {
    const [accounts, draft, answers] = await Promise.all([
      bridge.invoke('email:list', {}),
      draftId === null ? null : bridge.invoke('cadence:get', { id: draftId }).catch(() => null),
      answeredId === null || draftId !== null ? null : readAnswered(bridge, answeredId),
    ]);
    const isUnread = (draftId !== null && !draft) || (answeredId !== null && !draft && !answers);
    return { ...data, accounts, draft, answers, isUnread };
  } catch (failure) {
    return { ...data, error: loadErrorText(failure) };
  }
}

async function readAnswered(bridge: RouteBridge, id: string): Promise<ComposeData['answers']> {
  try {
    const [{ payload }, message] = await Promise.all([
      bridge.invoke('cadence:get', { id }),
      bridge.invoke('cadence:message', { id }),
    ]);
    const { accountId } = payload;
    return { id, accountId: typeof accountId === 'string' ? accountId : '', message };
  } catch {
    // The page says so.
    return null;
  }
}
