/** How freely an agent may act in a turn. */
export const PERMISSION_MODES = ['default', 'askEdits'] as const;
export type PermissionMode = (typeof PERMISSION_MODES)[number];

/** How long an agent may think in a turn. */
export const EFFORT_LEVELS = ['low', 'medium', 'high'] as const;
export type EffortLevel = (typeof EFFORT_LEVELS)[number];
export const DEFAULT_EFFORT: EffortLevel = 'medium';

export function isPermissionMode(value: unknown): value is PermissionMode {
  return PERMISSION_MODES.some((mode) => mode === value);
}

export function permissionModeOf(value: unknown): PermissionMode {
  return isPermissionMode(value) ? value : 'default';
}
