import type { StageSlot } from '#lib/area/artifactSlots.ts';

/** No area hands it in: texts are written in elsewhere. */
export const plainTextSlot: StageSlot = {
  format: 'md',
  load: () => import('./editor/sample/plainStage.ts'),
};
