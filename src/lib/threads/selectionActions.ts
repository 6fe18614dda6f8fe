import { icons, type SelectionAction } from '@dovrane/ui';
import { t } from '#lib/core/translate.svelte.ts';
import { archiveThreads, moveThreads } from './changeThreads.ts';
import { projectRows } from './projectsAndThreads.svelte.ts';

/**
 * What can be done with the conversations that are chosen in a list; `take` hands them over, and then none is. Read while
 * the list is drawn.
 */
export function selectionActions(
  take: () => readonly string[],
  { archived }: { archived: boolean },
): SelectionAction[] {
  const move = (projectId: string | null) => void moveThreads(take(), projectId);
  return [
    {
      id: 'archive',
      label: t(archived ? 'contextMenu.unarchive' : 'contextMenu.archive'),
      icon: archived ? icons.unarchive : icons.archive,
      onclick: () => void archiveThreads(take(), !archived),
    },
    {
      id: 'move',
      label: t('threads.selection.move'),
      icon: icons.project,
      items: [
        { label: t('threads.selection.noProject'), onclick: () => move(null) },
        ...projectRows().map(({ id, name }) => ({ label: name, onclick: () => move(id) })),
      ],
    },
  ];
}
