import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { composerCommands } from '../composerCommands.ts';
import type { ComposerDraft } from '../composer/composerDraft.svelte.ts';
import type { BesideArtifact } from './besideArtifact.svelte.ts';
import type { OpenThread } from './openThread.svelte.ts';
import { startAgentRun } from './startAgentRun.ts';
import { noteInThread } from './threadNotices.ts';
import { threadOfPage } from './threadsOfPage.ts';

/**
 * Whether a text is a command. A lone word is one too that was mistyped, such as "/stpo"; all else is a message,
 * such as "/home is full".
 */
export function isCommand(text: string): boolean {
  return /^\/\p{L}*$/u.test(text) || commandIn(text).command !== undefined;
}

function commandIn(text: string) {
  const [, name, args = ''] = /^\/(\S*)\s*([^]*)$/.exec(text) ?? [];
  return { command: composerCommands().find((one) => one.name === name?.toLowerCase()), args };
}

/** Does what the text of the composer asks for; one that names no command stays there. */
export async function runSlashCommand(
  thread: OpenThread,
  draft: ComposerDraft,
  about?: BesideArtifact,
): Promise<void> {
  const text = draft.text.trim();
  const { command, args } = commandIn(text);
  if (!command) {
    noteInThread(thread.id, translate('chat.notice.unknownCommand', { command: text }));
    return;
  }
  const words = draft.take();
  // A command takes no files: they go with the next message.
  draft.attachments = words.attachments;
  try {
    await command.run?.(thread.id);
  } catch (failure) {
    words.comeBack();
    return noteInThread(thread.id, failureText(failure));
  }
  if (!command.expand) return words.arrived();
  const objective = command.expand(args).trim();
  const takeBack = thread.showTurn(objective, []);
  const { id } = words;
  if (
    (await startAgentRun(thread, objective, { id, options: draft.options, about })) === 'started'
  ) {
    return words.arrived();
  }
  takeBack();
  words.comeBack();
}

export const stopRunOf = (threadId: string) => stopActiveRun(threadOfPage(threadId));

/** The agent ends as soon as it looks up from what it does. */
export async function stopActiveRun(thread: OpenThread): Promise<void> {
  const agentId = thread.activeRun;
  if (agentId === undefined) return;
  try {
    await getBridge().invoke('agent:stop', { agentId });
  } catch {
    noteInThread(thread.id, translate('chat.notice.stopFailed'));
  }
}
