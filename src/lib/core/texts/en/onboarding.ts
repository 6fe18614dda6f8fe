import type { onboarding as french } from '../fr/onboarding.ts';
import { translationOf } from '../dictionary.ts';

export const onboarding = translationOf<typeof french>()({
  title: 'Welcome to Dovrane',
  lead: 'Tell us who you are: agents take it into account when they answer you. You can change all of it later in the settings.',
  email: 'E-mail address',
});
