import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  threadDetails: {
    close: 'Details schliessen',
    work: 'Arbeiten',
    files: 'Dateien',
    artifacts: 'Dokumente',
    artifactsUnread: 'Die Dokumente konnten nicht gelesen werden.',
    brought: 'Mitgebracht',
    moreArtifacts: 'Weitere Dokumente anzeigen',
    show: 'Anzeigen',
    empty: 'Hier gibt es noch nichts zu sehen.',
    unkept: '{{n}} {{n:Datei wurde|Dateien wurden}} in dieser Unterhaltung nicht aufbewahrt.',
    tasksUnread: 'Die Arbeiten der Agenten konnten nicht gelesen werden.',
    filesUnread: 'Die Dateien konnten nicht gelesen werden.',
    state: {
      running: 'Läuft',
      queued: 'Wartet',
      done: 'Fertig',
      failed: 'Fehlgeschlagen',
      stopped: 'Gestoppt',
    },
    ended: {
      done: '{{n}} fertig',
      failed: '{{n}} fehlgeschlagen',
      stopped: '{{n}} gestoppt',
    },
    watch: 'Ansehen, was {{name}} tut',
    stop: 'Stoppen',
    stopNow: 'Diese Arbeit stoppen',
    stopping: 'Wird gestoppt',
    exitCode: 'Der Befehl endete mit dem Code {{n}}.',
    find: 'Datei finden',
    clear: 'Suche leeren',
    none: 'Keine Datei heisst so.',
    more: 'Weitere Dateien zeigen',
  },
});
