import type { fieldMessages as french } from '../fr/fieldMessages.ts';
import { translationOf } from '../dictionary.ts';

export const fieldMessages = translationOf<typeof french>()({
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
});
