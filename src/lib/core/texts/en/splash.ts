import type { splash as french } from '../fr/splash.ts';
import { translationOf } from '../dictionary.ts';

export const splash = translationOf<typeof french>()({
  workspace: 'The workspace for learning and working with agents',
  signIn: 'Sign in',
});
