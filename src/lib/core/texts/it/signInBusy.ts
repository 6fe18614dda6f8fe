import type { signInBusy as french } from '../fr/signInBusy.ts';
import { translationOf } from '../dictionary.ts';

export const signInBusy = translationOf<typeof french>()({
  title: 'L’accesso richiede un momento',
  body: 'In questo momento accedono molte persone. Aspetta qualche secondo e riprova.',
});
