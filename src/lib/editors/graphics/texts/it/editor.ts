import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/editor.ts';

export default translationOf<typeof french>()({
  dvgEditor: {
    unreadableTitle: 'Questo disegno non si può leggere',
    notJson: 'Il file è danneggiato. Si può ripristinare una versione precedente.',
    notAScene:
      'Il file contiene qualcosa che non è un disegno ({{where}}). Si può ripristinare una versione precedente.',
    readFailed: 'Il servizio non ha risposto. Niente è andato perso.',
    readAgain: 'Leggi di nuovo',
    openVersions: 'Versioni',
    notShownTitle: 'Questo disegno non si può mostrare',
    notShownText: 'Il contenuto è intatto. Leggilo di nuovo o apri una versione precedente.',
    comments: {
      goto: 'Mostra la forma',
      orphan: 'Forma eliminata',
      hint: 'Scegli una forma, poi scrivi qui sotto.',
    },
    conflict: {
      text: 'Questo disegno è stato modificato anche altrove.',
      keepMine: 'Mantieni entrambi',
      openNewer: 'Apri il più recente',
    },
  },
  textEditor: {
    upToDate: 'È tutto salvato',
  },
  artifacts: {
    attachToMessage: 'Allega al messaggio',
    exportEllipsis: 'Esportazione…',
  },
});
