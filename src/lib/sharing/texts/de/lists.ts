import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/lists.ts';

export default translationOf<typeof french>()({
  library: {
    sortShared: 'Datum der Freigabe',
    sharedOn: 'Geteilt',
    sharedFrom: 'Von',
    sharedTo: 'Geteilt mit',
    sharedNothing: 'Mit Ihnen wird nichts geteilt',
    sharedNothingHint: 'Was andere Ihnen geben, erscheint hier.',
    sharedNoneOfKind: 'Nichts von dieser Art',
    givenNothing: 'Sie teilen nichts',
    givenNothingHint: '«Teilen» steht im Menü jeder Datei und jedes Ordners.',
    newestShares: 'Neueste',
    olderShares: 'Ältere',
    shareGone: '«{{name}}» wird nicht mehr mit Ihnen geteilt.',
    sharesGone: '{{n}} Elemente werden nicht mehr mit Ihnen geteilt.',
  },
  artifacts: {
    sharedFolderBy: 'Geteilt von {{name}}',
    sharedFolderGone: 'Dieser Ordner wird nicht mehr mit Ihnen geteilt',
    sharedFolderEmpty: 'Dieser Ordner ist leer',
  },
});
