import type { fieldMessages as french } from '../fr/fieldMessages.ts';
import { translationOf } from '../dictionary.ts';

export const fieldMessages = translationOf<typeof french>()({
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
});
