import type { devices as french } from '../fr/devices.ts';
import { translationOf } from '../dictionary.ts';

export const devices = translationOf<typeof french>()({
  never: 'Nie',
  justNow: 'Gerade eben',
  minutesAgo: 'Vor {{n}} Min.',
  hoursAgo: 'Vor {{n}} Std.',
  daysAgo: 'Vor {{n}} {{n:Tag|Tagen}}',
});
