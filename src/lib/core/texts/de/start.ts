import type { start as french } from '../fr/start.ts';
import { translationOf } from '../dictionary.ts';

export const start = translationOf<typeof french>()({
  greeting: 'Guten Tag, {{name}}',
  signedInAs: 'Angemeldet als {{email}}',
  home: 'Startseite',
  settings: 'Einstellungen',
  signOut: 'Abmelden',
  projects: 'Projekte',
  noProjects: 'Noch keine Projekte',
  threads: 'Gespräche',
  noThreads: 'Noch keine Gespräche',
  untitled: 'Ohne Titel',
  ask: 'Was möchten Sie tun?',
  answer: 'Antworten',
  working: 'Der Agent arbeitet…',
  asking: 'Der Agent wartet auf Ihre Antwort',
  finished: 'Fertig',
  reconnecting: 'Verbindung verloren. Die Seite holt von selbst auf…',
  newThread: 'Neu',
  send: 'Senden',
  stop: 'Anhalten',
});
