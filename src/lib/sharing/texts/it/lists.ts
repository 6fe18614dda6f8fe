import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/lists.ts';

export default translationOf<typeof french>()({
  library: {
    sortShared: 'Data di condivisione',
    sharedOn: 'Condiviso',
    sharedFrom: 'Da',
    sharedTo: 'Condiviso con',
    sharedNothing: 'Nulla è condiviso con te',
    sharedNothingHint: 'Quello che gli altri ti danno appare qui.',
    sharedNoneOfKind: 'Nulla di questo tipo',
    givenNothing: 'Non condividi nulla',
    givenNothingHint: '«Condividi» è nel menu di ogni file e di ogni cartella.',
    newestShares: 'Più recenti',
    olderShares: 'Precedenti',
    shareGone: '«{{name}}» non è più condiviso con te.',
    sharesGone: '{{n}} elementi non sono più condivisi con te.',
  },
  artifacts: {
    sharedFolderBy: 'Condivisa da {{name}}',
    sharedFolderGone: 'Questa cartella non è più condivisa con te',
    sharedFolderEmpty: 'Questa cartella è vuota',
  },
});
