import type { fieldMessages as french } from '../fr/fieldMessages.ts';
import { translationOf } from '../dictionary.ts';

export const fieldMessages = translationOf<typeof french>()({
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
});
