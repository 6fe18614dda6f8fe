import type { programs as french } from '../fr/programs.ts';
import { translationOf } from '../dictionary.ts';

export const programs = translationOf<typeof french>()({
  follow: {
    gone: 'Questa persona ha lasciato il programma, oppure non condivide più i suoi progressi con te.',
  },
});
