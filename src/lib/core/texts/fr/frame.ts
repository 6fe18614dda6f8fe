/** The frame around the pages, with what it opens and tells on any of them. */
export default {
  sidebar: {
    toggleSidebar: 'Ouvrir ou fermer le menu',
    expand: 'Déplier le menu',
    fold: 'Replier le menu',
    workspaceNav: 'Menu principal',
    account: 'Compte de {{name}}',
    threadsAwaiting: '{{n}} {{n:conversation attend|conversations attendent}} votre réponse',
    skipToContent: 'Aller au contenu',
  },
  account: {
    menu: 'Compte',
    offline: 'Hors connexion',
    working: '{{n}} {{n:agent|agents}} au travail',
  },
  workspace: { switch: 'Espace de travail', current: 'Actuel', personal: 'Espace personnel' },
  nav: {
    pageActions: 'Actions de la page',
    logoutConfirmTitle: 'Se déconnecter ?',
    logoutConfirmBody:
      'Vos conversations restent enregistrées, et les agents au travail continuent.',
    logoutLosesChanges: 'Ce que vous avez modifié sans l’enregistrer sera perdu.',
    logoutConfirmAction: 'Se déconnecter',
  },
  chat: { viewDetailed: 'Montrer chaque étape', viewSimple: 'Résumer les étapes' },
  threadDetails: { title: 'Détails' },
  settings: {
    switchToDark: 'Passer au thème sombre',
    switchToLight: 'Passer au thème clair',
    theme: 'Thème',
    themeLight: 'Clair',
    themeSystem: 'Système',
    themeDark: 'Sombre',
    language: 'Langue',
    settingWrite: { failed: 'Le changement n’a pas pu être enregistré. Réessayez.' },
  },
  palette: {
    title: 'Rechercher partout',
    placeholder: 'Une conversation, une page, une action…',
    hint: 'Saisissez quelques lettres.',
    nothing: 'Aucun résultat',
    conversation: 'Conversation',
    groups: {
      act: 'Actions',
      patient: 'Patients',
      tariff: 'Positions tarifaires',
      artifact: 'Documents',
      go: 'Aller à',
    },
  },
  toasts: {
    restoredVersion: 'Version {{version}} rétablie',
    changeApplied: 'Modification appliquée',
  },
  notifications: { label: 'Notifications', open: 'Ouvrir' },
} as const;
