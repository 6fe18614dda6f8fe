import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    liveWork: {
      stopAgent: 'Stoppen',
      stopAgentConfirm: 'Diesen Agenten stoppen',
      retry: 'Gibt dieselbe Aufgabe einem neuen Agenten',
      retryFailed:
        'Die Aufgabe konnte nicht neu gestartet werden. Versuchen Sie es gleich noch einmal.',
      pageStopAsked: 'Der Agent hört auf, sobald er fertig hat, was er gerade tut.',
      pageStopFailed:
        'Der Agent konnte nicht gestoppt werden. Versuchen Sie es gleich noch einmal.',
      hereRunning: '{{n}} {{n:Agent arbeitet|Agenten arbeiten}} hier',
      agentsOne: '1 Agent',
      agents: '{{n}} Agenten',
      foldName: '{{name}} × {{n}}',
      panelHead: '{{running}} von {{total}} {{total:Agent|Agenten}} bei der Arbeit',
      panelHeadIdle: '{{total}} {{total:Agent|Agenten}}',
      filterLabel: 'Gezeigte Agenten',
      filterRunning: 'Aktiv',
      filterDone: 'Fertig',
      filterFailed: 'Abgebrochen',
      filterAll: 'Alle',
      panelEmpty: 'Hier hat noch kein Agent geholfen.',
      close: 'Arbeit dieses Agenten schliessen',
      views: 'Was gezeigt wird',
      steps: 'Schritte',
      report: 'Bericht',
      noReport: 'Dieser Agent hat keinen Bericht hinterlassen.',
      reportToCome: 'Der Bericht kommt, wenn der Agent fertig ist.',
      reportUnread: 'Der Bericht konnte nicht gelesen werden.',
      unread: 'Die Arbeit dieses Agenten konnte nicht gelesen werden.',
      say: 'Diesem Agenten etwas sagen',
      said: 'Sie: {{text}}',
      saidTooLate: 'Der Agent war fertig, bevor er Ihre Nachricht lesen konnte.',
      sayFailed: 'Ihre Nachricht kam nicht durch. Versuchen Sie es gleich noch einmal.',
    },
  },
});
