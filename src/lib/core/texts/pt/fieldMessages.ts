import type { fieldMessages as french } from '../fr/fieldMessages.ts';
import { translationOf } from '../dictionary.ts';

export const fieldMessages = translationOf<typeof french>()({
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
});
