import type { signInBusy as french } from '../fr/signInBusy.ts';
import { translationOf } from '../dictionary.ts';

export const signInBusy = translationOf<typeof french>()({
  title: 'O início de sessão demora um momento',
  body: 'Há muitas pessoas a entrar neste momento. Aguarde alguns segundos e tente novamente.',
});
