import type { programs as french } from '../fr/programs.ts';
import { translationOf } from '../dictionary.ts';

export const programs = translationOf<typeof french>()({
  follow: {
    gone: 'Diese Person hat das Programm verlassen oder teilt ihren Fortschritt nicht mehr mit Ihnen.',
  },
});
