import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/frame.ts';

export default translationOf<typeof french>()({
  sidebar: {
    toggleSidebar: 'Apri o chiudi il menu',
    expand: 'Espandi il menu',
    fold: 'Riduci il menu',
    workspaceNav: 'Menu principale',
    account: 'Account di {{name}}',
    threadsAwaiting: '{{n}} {{n:conversazione aspetta|conversazioni aspettano}} la tua risposta',
    skipToContent: 'Vai al contenuto',
  },
  account: { menu: 'Account', offline: 'Offline', working: '{{n}} {{n:agente|agenti}} al lavoro' },
  workspace: { switch: 'Spazio di lavoro', current: 'Attuale', personal: 'Personale' },
  nav: {
    pageActions: 'Azioni della pagina',
    logoutConfirmTitle: 'Vuoi uscire?',
    logoutConfirmBody: 'Le tue conversazioni restano salvate e gli agenti al lavoro continuano.',
    logoutLosesChanges: 'Le modifiche che non hai salvato andranno perse.',
    logoutConfirmAction: 'Esci',
  },
  chat: { viewDetailed: 'Mostra ogni passaggio', viewSimple: 'Riassumi i passaggi' },
  threadDetails: { title: 'Dettagli' },
  settings: {
    switchToDark: 'Passa al tema scuro',
    switchToLight: 'Passa al tema chiaro',
    theme: 'Tema',
    themeLight: 'Chiaro',
    themeSystem: 'Sistema',
    themeDark: 'Scuro',
    language: 'Lingua',
    settingWrite: { failed: 'Non è stato possibile salvare la modifica. Riprova.' },
  },
  palette: {
    title: 'Cerca ovunque',
    placeholder: 'Una conversazione, una pagina, un’azione…',
    hint: 'Scrivi qualche lettera.',
    nothing: 'Nessun risultato',
    conversation: 'Conversazione',
    groups: {
      act: 'Azioni',
      patient: 'Pazienti',
      tariff: 'Posizioni tariffali',
      artifact: 'Documenti',
      go: 'Vai a',
    },
  },
  toasts: {
    restoredVersion: 'Versione {{version}} ripristinata',
    changeApplied: 'Modifica applicata',
  },
  notifications: { label: 'Notifiche', open: 'Apri' },
});
