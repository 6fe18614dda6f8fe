import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  knowledge: {
    files: '{{n}} {{n:Datei|Dateien}}',
    assistants: '{{n}} {{n:Assistent|Assistenten}}',
    projects: '{{n}} {{n:Projekt|Projekte}}',
    passages: '{{n}} {{n:Textstelle|Textstellen}}',
    failed: 'Die Wissensdatenbanken konnten nicht geladen werden.',
    none: 'Noch keine Wissensdatenbanken',
    noneText:
      'Fügen Sie einem Projekt Dateien hinzu: Seine Agenten lesen sie und antworten daraus.',
    noMatch: 'Keine Wissensdatenbank passt dazu',
    showAll: 'Alle anzeigen',
    toProjects: 'Zu den Projekten',
    more: 'Mehr anzeigen',
    search: {
      label: 'Wissensdatenbanken suchen',
      placeholder: 'Name oder Beschreibung',
    },
    etat: {
      label: 'Stand',
      all: 'Alle',
      ready: 'Bereit',
      indexing: 'Wird gelesen',
      failed: 'Zu prüfen',
    },
    state: {
      ready: 'Bereit',
      indexing: 'Wird gelesen…',
      failed: 'Zu prüfen',
    },
    readBy: {
      label: 'Genutzt von',
      none: 'Niemand',
    },
    visibility: {
      label: 'Zugang',
      private: 'Nur Sie',
      team: 'Ihr Team',
    },
    sort: {
      label: 'Sortieren',
      name: 'Name',
      updated: 'Geändert',
      ascending: 'aufsteigend sortiert',
      descending: 'absteigend sortiert',
    },
    base: {
      unreadable: 'Diese Wissensdatenbank konnte nicht geladen werden.',
      project: 'Projekt öffnen',
      added: 'Hinzugefügt',
      size: 'Grösse',
      content: 'Inhalt',
      sizeUnknown: 'Grösse unbekannt',
      noPassagesYet: 'Keine Textstellen',
    },
    cited: {
      label: 'Zitierte Stelle',
      page: 'Seite {{page}}',
      changed:
        'Diese Datei hat sich seither geändert. Die zitierte Stelle steht so nicht mehr darin.',
      gone: 'Die zitierte Datei gehört nicht mehr zu dieser Wissensdatenbank.',
    },
    source: {
      status: {
        queued: 'Wartet',
        reading: 'Wird gelesen…',
        indexed: 'Bereit',
        truncated: 'Teilweise gelesen',
        failed: 'Nicht gelesen',
        deleting: 'Wird entfernt…',
      },
      error: {
        unsupported: 'Dateien dieser Art können nicht gelesen werden.',
        unreadable: 'Diese Datei ist beschädigt und kann nicht gelesen werden.',
        protected: 'Diese Datei ist mit einem Passwort geschützt.',
        no_text: 'Kein lesbarer Text, wie bei einem Scan.',
        too_large: 'Diese Datei ist zu gross, um gelesen zu werden.',
        truncated: 'Diese Datei ist sehr lang: Nur ihr Anfang wurde gelesen.',
      },
    },
  },
  projectPage: {
    files: {
      empty: 'Fügen Sie hier Dateien hinzu: Agenten lesen sie und antworten daraus.',
      failed: 'Die Dateien konnten nicht geladen werden.',
      add: 'Dateien hinzufügen',
      drop: 'Legen Sie die Dateien hier ab, um sie dem Projekt hinzuzufügen',
      base: 'Wissensdatenbank öffnen',
      actions: 'Aktionen für «{{name}}»',
      replace: 'Durch eine Datei ersetzen',
      replaces: 'Ersetzt «{{name}}»',
      waiting: '{{n}} {{n:weitere wartet|weitere warten}}',
      stopWaiting: 'Wartende Dateien nicht hochladen',
      uploading: '«{{name}}» wird hochgeladen',
      stop: 'Hochladen von «{{name}}» stoppen',
      retry: '«{{name}}» erneut hochladen',
      dismiss: '«{{name}}» aus der Liste nehmen',
      removeTitle: 'Diese Datei entfernen?',
      removeText:
        'Agenten finden darin keine Antworten mehr. Unterhaltungen bleiben, wie sie sind.',
      removeAct: 'Entfernen',
    },
  },
});
