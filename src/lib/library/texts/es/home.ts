import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/home.ts';

export default translationOf<typeof french>()({
  library: {
    home: 'Biblioteca',
    places: 'Lugares',
    pinned: 'Fijados',
    sharedWithMe: 'Compartidos conmigo',
    sharedByMe: 'Compartidos por mí',
    chooseSource: 'elegir otro lugar',
    up: 'un nivel más arriba',
    newShares: '{{n}} {{n:nuevo|nuevos}}',
    recents: 'Abiertos recientemente',
    noRecents: 'Lo que abras aparecerá aquí.',
    ownedBy: 'De {{name}}',
    sharedWithMeHint: 'Lo que otros te dan',
    sharedByMeHint: 'Lo que das a otros',
    recentsFailed: 'No se han podido cargar los archivos recientes.',
  },
  contextMenu: {
    pinToSidebar: 'Fijar',
    unpinFromSidebar: 'Dejar de fijar',
    moveToProject: 'Mover a un proyecto…',
  },
});
