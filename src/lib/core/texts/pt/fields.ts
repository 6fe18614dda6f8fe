import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/fields.ts';

export default translationOf<typeof french>()({
  fieldMessages: {
    required: 'Preencha este campo.',
    choose: 'Faça uma escolha.',
    number: 'Introduza um número.',
    email: 'Introduza um endereço de e-mail completo.',
    url: 'Introduza um endereço completo que comece por https://.',
    pattern: 'Este formato não é aceite.',
    tooShort: 'Pelo menos {min} caracteres.',
    tooLong: 'No máximo {max} caracteres.',
    min: 'No mínimo {min}.',
    max: 'No máximo {max}.',
    step: 'Este valor fica entre dois valores permitidos.',
  },
  fileDrop: {
    remove: 'Remover {{file}}',
    refusedSize: '{{file}} ultrapassa {{max}}.',
    unitByte: 'bytes',
    unitKo: 'kB',
    unitMo: 'MB',
    unitGo: 'GB',
  },
  files: {
    saveFailed: 'Não foi possível guardar «{{name}}».',
    unnamed: 'ficheiro',
  },
  chat: {
    copyCode: 'Copiar o código',
    copyCsv: 'Copiar como CSV',
    code: 'Código',
    table: 'Tabela',
  },
  fileViewer: { audioUnplayable: 'Este som não pode ser reproduzido aqui.' },
  media: { aiGeneratedImage: 'Imagem criada por uma IA' },
});
