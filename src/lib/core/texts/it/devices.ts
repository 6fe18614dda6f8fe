import type { devices as french } from '../fr/devices.ts';
import { translationOf } from '../dictionary.ts';

export const devices = translationOf<typeof french>()({
  never: 'Mai',
  justNow: 'Proprio ora',
  minutesAgo: '{{n}} min fa',
  hoursAgo: '{{n}} h fa',
  daysAgo: '{{n}} {{n:giorno|giorni}} fa',
  discussions: 'Dove lavorano gli agenti',
  connectTitle: 'Collega un computer',
  connectBody: 'Gli agenti possono lavorare anche sui tuoi computer, con i file che ci sono.',
  connectStep1: 'Apri l’app Dovrane sul computer.',
  connectStep2: 'Accedi lì come {{email}}.',
  connectStep2Anon: 'Accedi lì con lo stesso account di qui.',
  connectStep3: 'Inizia lì una conversazione: comparirà qui da sola.',
  connectShortcut: 'trova una conversazione da qualsiasi pagina.',
});
