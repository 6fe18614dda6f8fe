import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  threadDetails: {
    close: 'Chiudi i dettagli',
    work: 'Lavori',
    files: 'File',
    artifacts: 'Documenti',
    artifactsUnread: 'Non è stato possibile leggere i documenti.',
    brought: 'Portati qui',
    moreArtifacts: 'Mostra altri documenti',
    show: 'Mostra',
    empty: 'Qui non c’è ancora niente da mostrare.',
    unkept:
      '{{n}} {{n:file non è stato conservato|file non sono stati conservati}} in questa conversazione.',
    tasksUnread: 'Non è stato possibile leggere i lavori degli agenti.',
    filesUnread: 'Non è stato possibile leggere i file.',
    state: {
      running: 'In corso',
      queued: 'In attesa',
      done: 'Finito',
      failed: 'Non riuscito',
      stopped: 'Fermato',
    },
    ended: {
      done: '{{n}} {{n:finito|finiti}}',
      failed: '{{n}} {{n:non riuscito|non riusciti}}',
      stopped: '{{n}} {{n:fermato|fermati}}',
    },
    watch: 'Guarda cosa fa {{name}}',
    stop: 'Ferma',
    stopNow: 'Ferma questo lavoro',
    stopping: 'Si sta fermando',
    exitCode: 'Il comando è terminato con il codice {{n}}.',
    find: 'Trova un file',
    clear: 'Cancella la ricerca',
    none: 'Nessun file si chiama così.',
    more: 'Mostra altri file',
  },
});
