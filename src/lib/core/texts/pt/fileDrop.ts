import type { fileDrop as french } from '../fr/fileDrop.ts';
import { translationOf } from '../dictionary.ts';

export const fileDrop = translationOf<typeof french>()({
  remove: 'Remover {{file}}',
  refusedSize: '{{file}} ultrapassa {{max}}.',
  unitByte: 'bytes',
  unitKo: 'KB',
  unitMo: 'MB',
  unitGo: 'GB',
});
