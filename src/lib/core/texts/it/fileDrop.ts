import type { fileDrop as french } from '../fr/fileDrop.ts';
import { translationOf } from '../dictionary.ts';

export const fileDrop = translationOf<typeof french>()({
  remove: 'Rimuovi {{file}}',
  refusedSize: '{{file}} supera {{max}}.',
  unitByte: 'byte',
  unitKo: 'KB',
  unitMo: 'MB',
  unitGo: 'GB',
});
