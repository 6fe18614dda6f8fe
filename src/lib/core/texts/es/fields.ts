import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/fields.ts';

export default translationOf<typeof french>()({
  fieldMessages: {
    required: 'Rellena este campo.',
    choose: 'Elige una opción.',
    number: 'Escribe un número.',
    email: 'Escribe una dirección de correo completa.',
    url: 'Escribe una dirección completa que empiece por https://.',
    pattern: 'Este formato no se acepta.',
    tooShort: 'Al menos {min} caracteres.',
    tooLong: 'Como máximo {max} caracteres.',
    min: 'Como mínimo {min}.',
    max: 'Como máximo {max}.',
    step: 'Este valor queda entre dos valores permitidos.',
  },
  fileDrop: {
    remove: 'Quitar {{file}}',
    refusedSize: '{{file}} supera {{max}}.',
    unitByte: 'bytes',
    unitKo: 'kB',
    unitMo: 'MB',
    unitGo: 'GB',
  },
  files: {
    saveFailed: 'No se ha podido guardar «{{name}}».',
    unnamed: 'archivo',
  },
  chat: {
    copyCode: 'Copiar el código',
    copyCsv: 'Copiar como CSV',
    code: 'Código',
    table: 'Tabla',
  },
  fileViewer: { audioUnplayable: 'Este sonido no se puede reproducir aquí.' },
  media: { aiGeneratedImage: 'Imagen creada por una IA' },
});
