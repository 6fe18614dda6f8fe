import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/home.ts';

export default translationOf<typeof french>()({
  library: {
    home: 'Biblioteca',
    places: 'Locais',
    pinned: 'Afixados',
    sharedWithMe: 'Partilhados comigo',
    sharedByMe: 'Partilhados por mim',
    chooseSource: 'escolher outro local',
    up: 'um nível acima',
    newShares: '{{n}} {{n:novo|novos}}',
    recents: 'Abertos recentemente',
    noRecents: 'O que abrir aparecerá aqui.',
    ownedBy: 'De {{name}}',
    sharedWithMeHint: 'O que outros lhe dão',
    sharedByMeHint: 'O que dá a outros',
    recentsFailed: 'Não foi possível carregar os ficheiros recentes.',
  },
  contextMenu: {
    pinToSidebar: 'Afixar',
    unpinFromSidebar: 'Desafixar',
    moveToProject: 'Mover para um projeto…',
  },
});
