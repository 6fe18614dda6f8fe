import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/stream.ts';

export default translationOf<typeof french>()({
  unreal: {
    panelTitle: 'Cena 3D',
    state: {
      starting: 'A iniciar…',
      ready: 'Em direto',
      stopped: 'Terminada',
      failed: 'Falhou',
    },
    connecting: 'A ligar à cena',
    play: 'Entrar na cena',
    lost: 'A ligação à cena foi interrompida.',
    help: 'Arraste para olhar em volta, ou clique e use as setas.',
    stoppedText: 'Esta cena terminou. Peça ao seu agente que a abra de novo.',
    failedText: 'Não foi possível iniciar esta cena. Peça ao seu agente que tente novamente.',
    none: 'Quando um agente abre uma cena 3D nesta conversa, ela aparece aqui.',
  },
});
