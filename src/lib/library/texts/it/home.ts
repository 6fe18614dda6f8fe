import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/home.ts';

export default translationOf<typeof french>()({
  library: {
    home: 'Biblioteca',
    places: 'Luoghi',
    pinned: 'Fissati',
    sharedWithMe: 'Condivisi con me',
    sharedByMe: 'Condivisi da me',
    chooseSource: 'scegli un altro luogo',
    up: 'livello superiore',
    newShares: '{{n}} {{n:nuovo|nuovi}}',
    recents: 'Aperti di recente',
    noRecents: 'Ciò che apri apparirà qui.',
    ownedBy: 'Di {{name}}',
    sharedWithMeHint: 'Ciò che altri ti affidano',
    sharedByMeHint: 'Ciò che hai dato ad altri',
    recentsFailed: 'Non è stato possibile caricare i file recenti.',
  },
  contextMenu: {
    pinToSidebar: 'Fissa',
    unpinFromSidebar: 'Non fissare più',
    moveToProject: 'Sposta in un progetto…',
  },
});
