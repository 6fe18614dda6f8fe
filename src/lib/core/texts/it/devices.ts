import type { devices as french } from '../fr/devices.ts';
import { translationOf } from '../dictionary.ts';

export const devices = translationOf<typeof french>()({
  never: 'Mai',
  justNow: 'Proprio ora',
  minutesAgo: '{{n}} min fa',
  hoursAgo: '{{n}} h fa',
  daysAgo: '{{n}} {{n:giorno|giorni}} fa',
});
