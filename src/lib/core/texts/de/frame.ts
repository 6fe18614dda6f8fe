import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/frame.ts';

export default translationOf<typeof french>()({
  sidebar: {
    toggleSidebar: 'Menü öffnen oder schliessen',
    expand: 'Menü ausklappen',
    fold: 'Menü einklappen',
    workspaceNav: 'Hauptmenü',
    account: 'Konto von {{name}}',
    threadsAwaiting: '{{n}} {{n:Unterhaltung wartet|Unterhaltungen warten}} auf Ihre Antwort',
    skipToContent: 'Zum Inhalt springen',
  },
  account: {
    menu: 'Konto',
    offline: 'Offline',
    working: '{{n}} {{n:Agent|Agenten}} bei der Arbeit',
  },
  workspace: { switch: 'Arbeitsbereich', current: 'Aktuell', personal: 'Persönlich' },
  nav: {
    pageActions: 'Aktionen der Seite',
    logoutConfirmTitle: 'Abmelden?',
    logoutConfirmBody: 'Ihre Unterhaltungen bleiben gespeichert, und Agenten arbeiten weiter.',
    logoutLosesChanges: 'Was Sie geändert und nicht gespeichert haben, geht verloren.',
    logoutConfirmAction: 'Abmelden',
  },
  chat: { viewDetailed: 'Jeden Schritt zeigen', viewSimple: 'Schritte zusammenfassen' },
  threadDetails: { title: 'Details' },
  settings: {
    switchToDark: 'Zum dunklen Farbschema wechseln',
    switchToLight: 'Zum hellen Farbschema wechseln',
    theme: 'Farbschema',
    themeLight: 'Hell',
    themeSystem: 'System',
    themeDark: 'Dunkel',
    language: 'Sprache',
    settingWrite: {
      failed: 'Die Änderung konnte nicht gespeichert werden. Versuchen Sie es erneut.',
    },
  },
  palette: {
    title: 'Überall suchen',
    placeholder: 'Eine Unterhaltung, eine Seite, eine Aktion…',
    hint: 'Geben Sie ein paar Buchstaben ein.',
    nothing: 'Nichts gefunden',
    conversation: 'Unterhaltung',
    groups: {
      act: 'Aktionen',
      patient: 'Patienten',
      tariff: 'Tarifpositionen',
      artifact: 'Dokumente',
      go: 'Gehe zu',
    },
  },
  toasts: {
    restoredVersion: 'Version {{version}} wiederhergestellt',
    changeApplied: 'Änderung übernommen',
  },
  notifications: { label: 'Mitteilungen', open: 'Öffnen' },
});
