import type { fieldMessages as french } from '../fr/fieldMessages.ts';
import { translationOf } from '../dictionary.ts';

export const fieldMessages = translationOf<typeof french>()({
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
});
