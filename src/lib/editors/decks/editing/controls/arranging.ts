import { alignActs, groupActs, type Act } from '@dovrane/ui';
import type { EditorControls } from './editorControls.ts';

/** On the slide, or several shapes on one another. */
export function aligning({ editor, t }: EditorControls): Act[] {
  const sides = {
    left: 'left',
    centerX: 'hcenter',
    right: 'right',
    top: 'top',
    centerY: 'vmiddle',
    bottom: 'bottom',
  } as const;
  return alignActs(
    { align: (to) => void editor.alignShapes(sides[to]) },
    {
      align: t('ribAlign'),
      left: t('ribToLeft'),
      centerX: t('ribToCenter'),
      right: t('ribToRight'),
      top: t('ribToTop'),
      centerY: t('ribToMiddle'),
      bottom: t('ribToBottom'),
    },
  );
}

/** What the chosen shapes don't allow is disabled. */
export function grouping({ editor, t }: EditorControls): Act[] {
  const { scene, selectedShapes } = editor;
  const hasGroup = selectedShapes.some((at) => scene.shapes[at]?.groups?.length);
  const acts = groupActs(
    { group: () => void editor.groupSelected(), ungroup: () => void editor.ungroupSelected() },
    { group: t('ribGroupShapes'), ungroup: t('ribUngroup') },
  );
  const allowed = [selectedShapes.length > 1, hasGroup];
  return acts.map((act, at) => ({ ...act, disabled: !allowed[at] }));
}
