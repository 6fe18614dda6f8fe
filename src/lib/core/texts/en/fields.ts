import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/fields.ts';

export default translationOf<typeof french>()({
  fieldMessages: {
    required: 'Fill in this field.',
    choose: 'Make a choice.',
    number: 'Enter a number.',
    email: 'Enter a complete e-mail address.',
    url: 'Enter a complete address that starts with https://.',
    pattern: 'This format isn’t accepted.',
    tooShort: 'At least {min} characters.',
    tooLong: 'At most {max} characters.',
    min: 'At least {min}.',
    max: 'At most {max}.',
    step: 'This value falls between two allowed ones.',
  },
  fileDrop: {
    remove: 'Remove {{file}}',
    refusedSize: '{{file}} is larger than {{max}}.',
    unitByte: 'bytes',
    unitKo: 'kB',
    unitMo: 'MB',
    unitGo: 'GB',
  },
  files: {
    saveFailed: '“{{name}}” couldn’t be saved.',
    unnamed: 'file',
  },
  chat: {
    copyCode: 'Copy the code',
    copyCsv: 'Copy as CSV',
    code: 'Code',
    table: 'Table',
  },
  fileViewer: { audioUnplayable: 'This sound can’t be played here.' },
  media: { aiGeneratedImage: 'Image made by AI' },
});
