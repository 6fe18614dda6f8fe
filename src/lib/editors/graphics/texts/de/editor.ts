import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/editor.ts';

export default translationOf<typeof french>()({
  dvgEditor: {
    unreadableTitle: 'Diese Zeichnung lässt sich nicht lesen',
    notJson: 'Die Datei ist beschädigt. Eine frühere Version lässt sich wiederherstellen.',
    notAScene:
      'Die Datei enthält etwas anderes als eine Zeichnung ({{where}}). Eine frühere Version lässt sich wiederherstellen.',
    readFailed: 'Der Dienst hat nicht geantwortet. Nichts ist verloren.',
    readAgain: 'Erneut lesen',
    openVersions: 'Versionen',
    notShownTitle: 'Diese Zeichnung lässt sich nicht anzeigen',
    notShownText:
      'Der Inhalt ist unversehrt. Lesen Sie sie erneut oder öffnen Sie eine frühere Version.',
    comments: {
      goto: 'Form zeigen',
      orphan: 'Form gelöscht',
      hint: 'Wählen Sie eine Form und schreiben Sie unten.',
    },
    conflict: {
      text: 'Diese Zeichnung wurde auch anderswo geändert.',
      keepMine: 'Beide behalten',
      openNewer: 'Neuere öffnen',
    },
  },
  textEditor: {
    upToDate: 'Alles ist gespeichert',
  },
  artifacts: {
    attachToMessage: 'An die Nachricht anhängen',
    exportEllipsis: 'Wird exportiert…',
  },
});
