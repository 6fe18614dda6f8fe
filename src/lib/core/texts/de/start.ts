import type { start as french } from '../fr/start.ts';
import { translationOf } from '../dictionary.ts';

export const start = translationOf<typeof french>()({
  greeting: 'Guten Tag, {{name}}',
  home: 'Startseite',
  settings: 'Einstellungen',
  signOut: 'Abmelden',
  projects: 'In einem Projekt beginnen',
  threads: 'Letzte Unterhaltungen',
  noThreads: 'Noch keine Unterhaltungen',
  untitled: 'Ohne Titel',
  reconnecting: 'Verbindung verloren. Die Seite holt von selbst auf…',
  inProject: 'Neue Unterhaltung im Projekt «{{project}}»',
  leaveProject: 'Ausserhalb dieses Projekts beginnen',
  idle: 'Unterhaltung',
  running: 'Hier arbeitet ein Agent',
  waiting: 'Wartet auf Ihre Antwort',
});
