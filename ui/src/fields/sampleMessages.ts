import type { FieldMessages } from './messages.ts';

/** For the gallery and the tests. */
export const sampleMessages: FieldMessages = {
  required: 'Fill in this field.',
  choose: 'Make a choice.',
  number: 'Enter a number.',
  email: 'Enter a complete e-mail address.',
  url: 'Enter a complete address.',
  pattern: 'This format isn’t accepted.',
  tooShort: 'At least {min} characters.',
  tooLong: 'At most {max} characters.',
  min: 'Between {min} and {max}.',
  max: 'At most {max}.',
  step: 'Only whole steps.',
};
