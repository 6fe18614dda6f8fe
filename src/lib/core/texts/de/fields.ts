import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/fields.ts';

export default translationOf<typeof french>()({
  fieldMessages: {
    required: 'Füllen Sie dieses Feld aus.',
    choose: 'Treffen Sie eine Auswahl.',
    number: 'Geben Sie eine Zahl ein.',
    email: 'Geben Sie eine vollständige E-Mail-Adresse ein.',
    url: 'Geben Sie eine vollständige Adresse ein, die mit https:// beginnt.',
    pattern: 'Dieses Format wird nicht angenommen.',
    tooShort: 'Mindestens {min} Zeichen.',
    tooLong: 'Höchstens {max} Zeichen.',
    min: 'Mindestens {min}.',
    max: 'Höchstens {max}.',
    step: 'Dieser Wert liegt zwischen zwei erlaubten Werten.',
  },
  fileDrop: {
    remove: '{{file}} entfernen',
    refusedSize: '{{file}} ist grösser als {{max}}.',
    unitByte: 'Byte',
    unitKo: 'kB',
    unitMo: 'MB',
    unitGo: 'GB',
  },
  files: {
    saveFailed: '«{{name}}» konnte nicht gespeichert werden.',
    unnamed: 'Datei',
  },
  chat: {
    copyCode: 'Code kopieren',
    copyCsv: 'Als CSV kopieren',
    code: 'Code',
    table: 'Tabelle',
  },
  fileViewer: { audioUnplayable: 'Dieser Ton lässt sich hier nicht abspielen.' },
  media: { aiGeneratedImage: 'Von einer KI erzeugtes Bild' },
});
