import type { devices as french } from '../fr/devices.ts';
import { translationOf } from '../dictionary.ts';

export const devices = translationOf<typeof french>()({
  never: 'Nunca',
  justNow: 'Agora mesmo',
  minutesAgo: 'Há {{n}} min',
  hoursAgo: 'Há {{n}} h',
  daysAgo: 'Há {{n}} {{n:dia|dias}}',
});
