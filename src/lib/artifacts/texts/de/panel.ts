import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/panel.ts';

export default translationOf<typeof french>()({
  common: { artifacts: 'Dokumente' },
  artifactPage: {
    backToList: 'Zurück zu den Dokumenten',
    filterByProject: 'Dokumente dieses Projekts ansehen',
    chatWithAgent: 'Mit dem Agenten darüber sprechen',
    loadingArtifact: 'Wird geöffnet…',
    rateLimitedIn:
      'Zu viele Anfragen auf einmal. Versuchen Sie es in {{n}} {{n:Sekunde|Sekunden}} noch einmal.',
    unreachable:
      'Dieses Dokument lässt sich gerade nicht öffnen. Prüfen Sie die Verbindung und versuchen Sie es noch einmal.',
  },
  artifactPanel: {
    slideN: 'Folie {{n}}',
    ofTotal: 'von {{total}}',
    writing: 'Der Agent schreibt',
    editDocument: 'Text bearbeiten',
    empty: 'Dieses Dokument hat noch keinen Text.',
    newerVersion:
      'Es gibt eine neuere Version. Sie erscheint, sobald Ihre Änderungen gespeichert sind.',
    resize: 'Breite des Bereichs',
    reviewPanes: 'Durchsicht',
    changes: 'Änderungen',
    currentVersion: 'aktuell',
    versionBeingWritten: 'wird geschrieben',
    versionUnfinished: 'unvollendet',
    versionByAgent: 'Agent',
    versionByMe: 'Sie',
    showVersion: 'Anzeigen',
    versionShown: 'Diese Version wird angezeigt',
    restoreVersion: 'Wiederherstellen',
    promoteVersion: 'Version {{from}} zu Version {{to}} machen',
    versionsNotShownYet: 'Diese Versionen lassen sich noch nicht anzeigen.',
    versionMoved:
      'Inzwischen wurde eine neuere Version gespeichert. Sehen Sie sie an, bevor Sie diese wiederherstellen.',
    versionReadOnly: 'Sie können sie lesen, aber nicht ändern.',
    versionOfBeforeAgent: 'Version vom {{when}}, bevor der Agent sie geändert hat.',
    versionOfByAgent: 'Version vom {{when}}, vom Agenten geschrieben.',
    versionOfBy: 'Version vom {{when}}, von {{who}}.',
    versionOf: 'Version vom {{when}}.',
    versionRestore: 'Diese Version wiederherstellen',
    versionRestored: 'Version wiederhergestellt',
    versionRestoreFailed: 'Die Version konnte nicht wiederhergestellt werden.',
    undo: 'Rückgängig',
  },
  unfinishedArtefact: {
    interruptedNotice: 'Der Agent hat vor dem Ende aufgehört. Was geschrieben ist, bleibt.',
    waitingNotice: 'Der Agent wartet auf Ihre Antwort, um weiterzuschreiben.',
    openThread: 'Unterhaltung öffnen',
  },
});
