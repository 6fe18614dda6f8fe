export const toasts = {
  restoredVersion: 'Version {{version}} rétablie',
  changeApplied: 'Modification appliquée',
} as const;
