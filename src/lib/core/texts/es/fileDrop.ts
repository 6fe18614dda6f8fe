import type { fileDrop as french } from '../fr/fileDrop.ts';
import { translationOf } from '../dictionary.ts';

export const fileDrop = translationOf<typeof french>()({
  remove: 'Quitar {{file}}',
  refusedSize: '{{file}} supera {{max}}.',
  unitByte: 'bytes',
  unitKo: 'KB',
  unitMo: 'MB',
  unitGo: 'GB',
});
