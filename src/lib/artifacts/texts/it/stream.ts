import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/stream.ts';

export default translationOf<typeof french>()({
  unreal: {
    panelTitle: 'Scena 3D',
    state: {
      starting: 'Avvio…',
      ready: 'In diretta',
      stopped: 'Terminata',
      failed: 'Non riuscita',
    },
    connecting: 'Collegamento alla scena',
    play: 'Entra nella scena',
    lost: 'Il collegamento con la scena si è interrotto.',
    help: 'Trascina per guardarti intorno, oppure fai clic e usa le frecce.',
    stoppedText: 'Questa scena è terminata. Chiedi al tuo agente di riaprirla.',
    failedText: 'Non è stato possibile avviare questa scena. Chiedi al tuo agente di riprovare.',
    none: 'Quando un agente apre una scena 3D in questa conversazione, compare qui.',
  },
});
