import type { splash as french } from '../fr/splash.ts';
import { translationOf } from '../dictionary.ts';

export const splash = translationOf<typeof french>()({
  workspace: 'Der Arbeitsplatz zum Lernen und Arbeiten mit Agenten',
  signIn: 'Anmelden',
});
