import { PERMISSION_MODES, type PermissionMode } from '#lib/bridge/channels/turnSettings.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';

export interface PermissionModeChoice {
  id: PermissionMode;
  label: string;
  description: string;
  icon: 'automation' | 'askFirst';
  checked: boolean;
}

const WORDS = {
  default: { label: 'chat.permAuto', description: 'chat.permAutoSub', icon: 'automation' },
  askEdits: {
    label: 'chat.permAskEdits',
    description: 'chat.permAskEditsSub',
    icon: 'askFirst',
  },
} as const;

/** How freely the agent may act, as the composer's menu offers it. */
export function permissionModeChoices(
  current: PermissionMode,
  t: Translate,
): PermissionModeChoice[] {
  return PERMISSION_MODES.map((id) => {
    const { label, description, icon } = WORDS[id];
    return { id, label: t(label), description: t(description), icon, checked: id === current };
  });
}
