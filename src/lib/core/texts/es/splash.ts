import type { splash as french } from '../fr/splash.ts';
import { translationOf } from '../dictionary.ts';

export const splash = translationOf<typeof french>()({
  workspace: 'El espacio para aprender y trabajar con agentes',
  signIn: 'Iniciar sesión',
});
