import type { toasts as french } from '../fr/toasts.ts';
import { translationOf } from '../dictionary.ts';

export const toasts = translationOf<typeof french>()({
  restoredVersion: 'Versión {{version}} restaurada',
  changeApplied: 'Cambio aplicado',
});
