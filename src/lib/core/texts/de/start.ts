import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/start.ts';

export default translationOf<typeof french>()({
  start: {
    greeting: 'Guten Tag, {{name}}',
    home: 'Startseite',
    settings: 'Einstellungen',
    signOut: 'Abmelden',
    projects: 'In einem Projekt beginnen',
    threads: 'Letzte Unterhaltungen',
    noThreads: 'Noch keine Unterhaltungen',
    untitled: 'Ohne Titel',
    reconnecting: 'Verbindung verloren. Die Seite verbindet sich von selbst wieder…',
    inProject: 'Neue Unterhaltung im Projekt «{{project}}»',
    leaveProject: 'Ausserhalb dieses Projekts beginnen',
    noModel:
      'Noch ist kein Sprachmodell verbunden. Diese Bitten gehen sofort, nach geschriebenen Beispielen:',
    connect: 'Ein Modell verbinden',
    connectHow:
      'Starten Sie Dovrane neu, mit der Adresse eines Modellservers auf diesem Computer oder anderswo:',
    connectMore:
      'Er muss das Protokoll «chat completions» sprechen. Sein Modell wählen Sie mit --llm-model NAME, die Datei mit dem Schlüssel nennen Sie mit --llm-key-file DATEI.',
    idle: 'Unterhaltung',
    running: 'Hier arbeitet ein Agent',
    waiting: 'Wartet auf Ihre Antwort',
  },
  splash: { workspace: 'Der Arbeitsplatz zum Lernen und Arbeiten mit Agenten', signIn: 'Anmelden' },
});
