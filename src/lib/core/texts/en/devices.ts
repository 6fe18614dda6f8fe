import type { devices as french } from '../fr/devices.ts';
import { translationOf } from '../dictionary.ts';

export const devices = translationOf<typeof french>()({
  never: 'Never',
  justNow: 'Just now',
  minutesAgo: '{{n}} min ago',
  hoursAgo: '{{n}} h ago',
  daysAgo: '{{n}} {{n:day|days}} ago',
});
