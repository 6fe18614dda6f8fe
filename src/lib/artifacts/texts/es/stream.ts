import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/stream.ts';

export default translationOf<typeof french>()({
  unreal: {
    panelTitle: 'Escena 3D',
    state: {
      starting: 'Iniciando…',
      ready: 'En directo',
      stopped: 'Terminada',
      failed: 'Fallida',
    },
    connecting: 'Conectando con la escena',
    play: 'Entrar en la escena',
    lost: 'Se perdió la conexión con la escena.',
    help: 'Arrastra para mirar alrededor, o haz clic y usa las flechas.',
    stoppedText: 'Esta escena ha terminado. Pide a tu agente que la abra de nuevo.',
    failedText: 'No se pudo iniciar esta escena. Pide a tu agente que lo intente otra vez.',
    none: 'Cuando un agente abre una escena 3D en esta conversación, aparece aquí.',
  },
});
