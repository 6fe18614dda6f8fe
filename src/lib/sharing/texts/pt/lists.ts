import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/lists.ts';

export default translationOf<typeof french>()({
  library: {
    sortShared: 'Data de partilha',
    sharedOn: 'Partilhado',
    sharedFrom: 'De',
    sharedTo: 'Partilhado com',
    sharedNothing: 'Nada está partilhado consigo',
    sharedNothingHint: 'O que outros lhe derem aparece aqui.',
    sharedNoneOfKind: 'Nada deste tipo',
    givenNothing: 'Não partilha nada',
    givenNothingHint: '«Partilhar» está no menu de cada ficheiro e de cada pasta.',
    newestShares: 'Mais recentes',
    olderShares: 'Anteriores',
    shareGone: '«{{name}}» já não está partilhado consigo.',
    sharesGone: '{{n}} elementos já não estão partilhados consigo.',
  },
  artifacts: {
    sharedFolderBy: 'Partilhada por {{name}}',
    sharedFolderGone: 'Esta pasta já não está partilhada consigo',
    sharedFolderEmpty: 'Esta pasta está vazia',
  },
});
