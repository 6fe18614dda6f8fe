import type { splash as french } from '../fr/splash.ts';
import { translationOf } from '../dictionary.ts';

export const splash = translationOf<typeof french>()({
  workspace: 'O espaço para aprender e trabalhar com agentes',
  signIn: 'Iniciar sessão',
});
