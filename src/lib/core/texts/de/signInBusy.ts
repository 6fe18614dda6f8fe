import type { signInBusy as french } from '../fr/signInBusy.ts';
import { translationOf } from '../dictionary.ts';

export const signInBusy = translationOf<typeof french>()({
  title: 'Die Anmeldung dauert einen Moment',
  body: 'Gerade melden sich viele an. Warten Sie einige Sekunden und versuchen Sie es erneut.',
});
