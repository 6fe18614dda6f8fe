import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/fields.ts';

export default translationOf<typeof french>()({
  fieldMessages: {
    required: 'Compila questo campo.',
    choose: 'Fai una scelta.',
    number: 'Inserisci un numero.',
    email: 'Inserisci un indirizzo e-mail completo.',
    url: 'Inserisci un indirizzo completo che inizi con https://.',
    pattern: 'Questo formato non è accettato.',
    tooShort: 'Almeno {min} caratteri.',
    tooLong: 'Al massimo {max} caratteri.',
    min: 'Almeno {min}.',
    max: 'Al massimo {max}.',
    step: 'Questo valore cade tra due valori ammessi.',
  },
  fileDrop: {
    remove: 'Rimuovi {{file}}',
    refusedSize: '{{file}} supera {{max}}.',
    unitByte: 'byte',
    unitKo: 'kB',
    unitMo: 'MB',
    unitGo: 'GB',
  },
  files: {
    saveFailed: 'Impossibile salvare «{{name}}».',
    unnamed: 'file',
  },
  chat: {
    copyCode: 'Copia il codice',
    copyCsv: 'Copia come CSV',
    code: 'Codice',
    table: 'Tabella',
  },
  fileViewer: { audioUnplayable: 'Questo audio non può essere riprodotto qui.' },
  media: { aiGeneratedImage: 'Immagine creata da un’IA' },
});
