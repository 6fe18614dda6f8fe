import type { programs as french } from '../fr/programs.ts';
import { translationOf } from '../dictionary.ts';

export const programs = translationOf<typeof french>()({
  follow: {
    gone: 'This person has left the programme, or no longer shares their progress with you.',
  },
});
