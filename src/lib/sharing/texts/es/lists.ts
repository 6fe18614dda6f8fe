import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/lists.ts';

export default translationOf<typeof french>()({
  library: {
    sortShared: 'Fecha en que se compartió',
    sharedOn: 'Compartido',
    sharedFrom: 'De',
    sharedTo: 'Compartido con',
    sharedNothing: 'No hay nada compartido contigo',
    sharedNothingHint: 'Lo que otros te den aparecerá aquí.',
    sharedNoneOfKind: 'Nada de este tipo',
    givenNothing: 'No compartes nada',
    givenNothingHint: '«Compartir» está en el menú de cada archivo y cada carpeta.',
    newestShares: 'Más recientes',
    olderShares: 'Anteriores',
    shareGone: '«{{name}}» ya no se comparte contigo.',
    sharesGone: '{{n}} elementos ya no se comparten contigo.',
  },
  artifacts: {
    sharedFolderBy: 'Compartida por {{name}}',
    sharedFolderGone: 'Esta carpeta ya no se comparte contigo',
    sharedFolderEmpty: 'Esta carpeta está vacía',
  },
});
