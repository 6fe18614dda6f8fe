import type { devices as french } from '../fr/devices.ts';
import { translationOf } from '../dictionary.ts';

export const devices = translationOf<typeof french>()({
  never: 'Never',
  justNow: 'Just now',
  minutesAgo: '{{n}} min ago',
  hoursAgo: '{{n}} h ago',
  daysAgo: '{{n}} {{n:day|days}} ago',
  discussions: 'Where agents work',
  connectTitle: 'Connect a computer',
  connectBody: 'Agents can also work on your computers, with the files that are there.',
  connectStep1: 'Open the Dovrane app on the computer.',
  connectStep2: 'Sign in there as {{email}}.',
  connectStep2Anon: 'Sign in there with the same account as here.',
  connectStep3: 'Start a conversation there: it shows up here by itself.',
  connectShortcut: 'finds a conversation from any page.',
});
