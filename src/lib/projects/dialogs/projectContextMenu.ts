import * as icons from '@dovrane/ui/icons/roles.ts';
import type { ContextMenu } from '#lib/area/things.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { restoreProject } from '../restoreProject.ts';
import {
  archiveDialog,
  deleteDialog,
  descriptionDialog,
  renameDialog,
  type NamedProject,
} from './projectDialogs.ts';

/** What can be done with a project that is listed. */
export function projectContextMenu(project: NamedProject): ContextMenu {
  return {
    label: translate('threads.row.actions', { title: project.name }),
    entries: [
      {
        label: translate('contextMenu.rename'),
        icon: icons.rename,
        run: () => renameDialog.open(project),
      },
      {
        label: translate('contextMenu.editDescription'),
        icon: icons.draft,
        run: () => descriptionDialog.open(project),
      },
      project.archived
        ? {
            label: translate('contextMenu.unarchive'),
            icon: icons.unarchive,
            run: () => void restoreProject(project.id),
          }
        : {
            label: translate('contextMenu.archive'),
            icon: icons.archive,
            run: () => archiveDialog.open(project),
          },
      {
        label: translate('contextMenu.delete'),
        icon: icons.delete,
        danger: true,
        run: () => deleteDialog.open(project),
      },
    ],
  };
}
