import * as icons from '@dovrane/ui/icons/roles.ts';
import type { ContextMenu } from '#lib/area/things.ts';
import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { nameQuestion, projectQuestion } from '../acts/actQuestions.ts';
import { askTrash, pinChosen } from '../acts/bulkActs.ts';
import { targetOf } from '../acts/picked.ts';

/** What can be done with an artefact of the sidebar, at the pointer. */
export function artifactContextMenu(artifact: ArtifactRecord): ContextMenu {
  const { title, pinned } = artifact;
  const target = targetOf({ artifacts: [artifact], folders: [] });
  return {
    label: translate('threads.row.actions', { title }),
    entries: [
      {
        label: translate('contextMenu.rename'),
        icon: icons.rename,
        run: () => nameQuestion.open(artifact),
      },
      {
        label: translate(pinned ? 'contextMenu.unpinFromSidebar' : 'contextMenu.pinToSidebar'),
        icon: icons.pin,
        run: () => void pinChosen(target, !pinned),
      },
      {
        label: translate('contextMenu.moveToProject'),
        icon: icons.project,
        run: () => projectQuestion.open(artifact),
      },
      {
        label: translate('contextMenu.delete'),
        icon: icons.delete,
        danger: true,
        run: () => void askTrash(target),
      },
    ],
  };
}
