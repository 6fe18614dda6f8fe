import type { runDetail as french } from '../fr/runDetail.ts';
import { translationOf } from '../dictionary.ts';

export const runDetail = translationOf<typeof french>()({
  runDetail: 'So entstand die Antwort',
  closePanel: 'Verlauf schliessen',
  plan: 'Plan',
  thought: 'Überlegung',
  errors: 'Fehler',
  result: 'Ergebnis',
  noEventYet: 'Der Agent hat noch nichts getan.',
  unread: 'Der Verlauf konnte nicht gelesen werden.',
  phase: {
    queued: 'In der Warteschlange',
    held: 'Angehalten',
    running: 'In Arbeit',
    suspended: 'Wartet auf eine Antwort',
    stopped: 'Gestoppt',
    completed: 'Abgeschlossen',
    failed: 'Fehlgeschlagen',
  },
});
