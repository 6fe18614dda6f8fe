import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/home.ts';

export default translationOf<typeof french>()({
  library: {
    home: 'Bibliothek',
    places: 'Orte',
    pinned: 'Angeheftet',
    sharedWithMe: 'Mit mir geteilt',
    sharedByMe: 'Von mir geteilt',
    chooseSource: 'anderen Ort wählen',
    up: 'eine Ebene höher',
    newShares: '{{n}} neu',
    recents: 'Zuletzt geöffnet',
    noRecents: 'Was Sie öffnen, erscheint hier.',
    ownedBy: 'Von {{name}}',
    sharedWithMeHint: 'Was andere Ihnen geben',
    sharedByMeHint: 'Was Sie anderen geben',
    recentsFailed: 'Die letzten Dateien konnten nicht geladen werden.',
  },
  contextMenu: {
    pinToSidebar: 'Anheften',
    unpinFromSidebar: 'Lösen',
    moveToProject: 'In ein Projekt verschieben…',
  },
});
