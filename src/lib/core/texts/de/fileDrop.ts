import type { fileDrop as french } from '../fr/fileDrop.ts';
import { translationOf } from '../dictionary.ts';

export const fileDrop = translationOf<typeof french>()({
  remove: '{{file}} entfernen',
  refusedSize: '{{file}} ist grösser als {{max}}.',
  unitByte: 'Byte',
  unitKo: 'KB',
  unitMo: 'MB',
  unitGo: 'GB',
});
