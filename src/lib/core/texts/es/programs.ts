import type { programs as french } from '../fr/programs.ts';
import { translationOf } from '../dictionary.ts';

export const programs = translationOf<typeof french>()({
  follow: {
    gone: 'Esta persona ha dejado el programa o ya no comparte su progreso contigo.',
  },
});
