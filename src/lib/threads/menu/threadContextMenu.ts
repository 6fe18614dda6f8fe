import { icons } from '@dovrane/ui';
import type { ContextMenu } from '#lib/area/things.ts';
import type { Thread } from '#lib/bridge/channels/listedThreads.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { deleteDialog, renameDialog } from './threadDialogs.ts';

/** What can be done with a conversation of the sidebar, at the pointer. */
export function threadContextMenu(thread: Thread): ContextMenu {
  const title = thread.title || translate('chat.newConversation');
  return {
    label: translate('threads.row.actions', { title }),
    entries: [
      {
        label: translate('contextMenu.rename'),
        icon: icons.rename,
        run: () => renameDialog.open(thread),
      },
      {
        label: translate('contextMenu.delete'),
        icon: icons.delete,
        danger: true,
        run: () => deleteDialog.open(thread),
      },
    ],
  };
}
