import type { devices as french } from '../fr/devices.ts';
import { translationOf } from '../dictionary.ts';

export const devices = translationOf<typeof french>()({
  never: 'Nie',
  justNow: 'Gerade eben',
  minutesAgo: 'Vor {{n}} Min.',
  hoursAgo: 'Vor {{n}} Std.',
  daysAgo: 'Vor {{n}} {{n:Tag|Tagen}}',
  discussions: 'Wo Agenten arbeiten',
  connectTitle: 'Einen Computer verbinden',
  connectBody:
    'Agenten können auch auf Ihren Computern arbeiten, mit den Dateien, die dort liegen.',
  connectStep1: 'Öffnen Sie auf dem Computer die Dovrane-App.',
  connectStep2: 'Melden Sie sich dort als {{email}} an.',
  connectStep2Anon: 'Melden Sie sich dort mit demselben Konto an wie hier.',
  connectStep3: 'Beginnen Sie dort eine Unterhaltung: Sie erscheint hier von selbst.',
  connectShortcut: 'findet eine Unterhaltung von jeder Seite aus.',
});
