import type { runDetail as french } from '../fr/runDetail.ts';
import { translationOf } from '../dictionary.ts';

export const runDetail = translationOf<typeof french>()({
  runDetail: 'Com’è nata la risposta',
  closePanel: 'Chiudi i dettagli',
  plan: 'Piano',
  thought: 'Riflessione',
  errors: 'Errori',
  result: 'Risultato',
  noEventYet: 'L’agente non ha ancora fatto nulla.',
  unread: 'Non è stato possibile leggere i dettagli.',
  phase: {
    queued: 'In coda',
    held: 'In sospeso',
    running: 'In corso',
    suspended: 'Attende una risposta',
    stopped: 'Fermato',
    completed: 'Concluso',
    failed: 'Non riuscito',
  },
});
