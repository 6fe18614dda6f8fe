import type { start as french } from '../fr/start.ts';
import { translationOf } from '../dictionary.ts';

export const start = translationOf<typeof french>()({
  greeting: 'Ciao {{name}}',
  signedInAs: 'Accesso effettuato come {{email}}',
  home: 'Pagina iniziale',
  settings: 'Impostazioni',
  signOut: 'Esci',
  projects: 'Progetti',
  noProjects: 'Ancora nessun progetto',
  threads: 'Conversazioni',
  noThreads: 'Ancora nessuna conversazione',
  untitled: 'Senza titolo',
  ask: 'Che cosa vuoi fare?',
  answer: 'Rispondi',
  working: 'L’agente sta lavorando…',
  asking: 'L’agente attende la tua risposta',
  finished: 'Terminato',
  reconnecting: 'Connessione persa. La pagina si aggiornerà da sola…',
  newThread: 'Nuova',
  send: 'Invia',
  stop: 'Ferma',
});
