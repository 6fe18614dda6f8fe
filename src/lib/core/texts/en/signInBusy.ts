import type { signInBusy as french } from '../fr/signInBusy.ts';
import { translationOf } from '../dictionary.ts';

export const signInBusy = translationOf<typeof french>()({
  title: 'Signing in is taking a moment',
  body: 'Many people are signing in right now. Wait a few seconds, then try again.',
});
