import { goto } from '$app/navigation';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { startHref } from '#lib/core/routes/threads.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import type { ComposerDraft } from '../composer/composerDraft.svelte.ts';
import type { SlashCommand } from '../composer/slashCommand.ts';
import type { OpenThread } from './openThread.svelte.ts';
import { startAgentRun } from './startAgentRun.ts';
import { noteInThread } from './threadNotices.ts';

interface ThreadCommand extends SlashCommand {
  /** Turns what follows the name into a task for the agent. */
  expand?(args: string): string;
  handler?(thread: OpenThread): Promise<unknown>;
}

/** What can be asked for in a thread with a text that begins with "/". */
export const SLASH_COMMANDS: readonly ThreadCommand[] = [
  {
    name: 'new',
    descKey: 'chat.slash.new',
    handler: () => goto(startHref(null)),
  },
  {
    name: 'stop',
    descKey: 'chat.slash.stop',
    handler: stopActiveRun,
  },
  {
    name: 'play',
    descKey: 'chat.slash.play',
    argsHintKey: 'chat.slash.playArgs',
    expand: (args) => `/play ${args}`,
  },
];

/** Does what the text of the composer asks for; one that names no command stays there. */
export async function runSlashCommand(thread: OpenThread, draft: ComposerDraft): Promise<void> {
  const text = draft.text.trim();
  const [, name, args = ''] = /^\/(\S*)\s*([^]*)$/.exec(text) ?? [];
  const command = SLASH_COMMANDS.find((known) => known.name === name?.toLowerCase());
  if (!command) {
    noteInThread(thread.id, translate('chat.notice.unknownCommand', { command: text }));
    return;
  }
  draft.text = '';
  await command.handler?.(thread);
  if (!command.expand) return;
  const objective = command.expand(args).trim();
  const takeBack = thread.showTurn(objective, []);
  if ((await startAgentRun(thread, objective, { options: draft.options })) === 'started') return;
  takeBack();
  draft.putBack({ text });
}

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
