import type { devices as french } from '../fr/devices.ts';
import { translationOf } from '../dictionary.ts';

export const devices = translationOf<typeof french>()({
  never: 'Nunca',
  justNow: 'Ahora mismo',
  minutesAgo: 'Hace {{n}} min',
  hoursAgo: 'Hace {{n}} h',
  daysAgo: 'Hace {{n}} {{n:día|días}}',
});
