import type { programs as french } from '../fr/programs.ts';
import { translationOf } from '../dictionary.ts';

export const programs = translationOf<typeof french>()({
  follow: {
    gone: 'Esta pessoa saiu do programa ou já não partilha o seu progresso consigo.',
  },
});
