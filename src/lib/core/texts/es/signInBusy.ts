import type { signInBusy as french } from '../fr/signInBusy.ts';
import { translationOf } from '../dictionary.ts';

export const signInBusy = translationOf<typeof french>()({
  title: 'El inicio de sesión tarda un momento',
  body: 'Muchas personas están entrando ahora mismo. Espera unos segundos y vuelve a intentarlo.',
});
