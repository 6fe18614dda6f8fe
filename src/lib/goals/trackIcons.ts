import type { TrackMethod } from '@dovrane/engines/goals/contract.ts';
import { icons, type IconDefinition } from '@dovrane/ui/icons/index.ts';

export const TRACK_ICONS: Record<TrackMethod, IconDefinition> = {
  train: icons.chrono,
  habit: icons.recurring,
  measure: icons.stats,
  milestones: icons.todo,
  repertoire: icons.audio,
  memorize: icons.revision,
};
