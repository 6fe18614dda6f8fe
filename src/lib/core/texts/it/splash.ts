import type { splash as french } from '../fr/splash.ts';
import { translationOf } from '../dictionary.ts';

export const splash = translationOf<typeof french>()({
  workspace: 'Lo spazio per imparare e lavorare con gli agenti',
  signIn: 'Accedi',
});
