import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    documentLeaveTitle: 'Änderungen speichern?',
    documentLeaveText: 'Dieses Dokument hat Änderungen, die noch nicht gespeichert sind.',
    documentLeaveKeep: 'Weiter bearbeiten',
    documentLeaveDiscard: 'Verwerfen',
    documentSave: 'Speichern',
    documentDone: 'Fertig',
    documentZoneLeave: 'Fertig',
    documentStatus: {
      conflict: 'Nicht gespeichert: Das Dokument wurde anderswo geändert.',
      failed: 'Nicht gespeichert. Versuchen Sie es gleich noch einmal.',
    },
  },
  documents: {
    commentWhole: 'Das ganze Dokument',
    commentPassage: '«{{quote}}»',
    newDocument: 'Dokument',
    untitledDocument: 'Dokument ohne Titel',
    newText: 'Text',
    untitledText: 'Text ohne Titel',
    unreadableBlock:
      'Dieser Teil des Dokuments kann hier nicht gezeigt werden. Er bleibt in der Datei.',
    tableTooLarge:
      'Diese Tabelle ist zu gross, um hier gezeigt zu werden. Sie bleibt in der Datei.',
    unshown: {
      picture: 'Bild',
      shape: 'Zeichnung',
      chart: 'Diagramm',
      diagram: 'Schaubild',
      object: 'Objekt',
    },
    showSheets: 'Blätter zeigen',
    emptyField: 'Klicken, um zu schreiben',
    protected: 'Gegen Änderungen geschützt',
    final: 'Als endgültig markiert',
    signed: 'Signiert',
  },
});
