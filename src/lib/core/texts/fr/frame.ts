/** The frame around the pages; part of the group `sidebar`. */
export const frameSidebar = {
  toggleSidebar: 'Ouvrir ou fermer le menu',
  expand: 'Déplier le menu',
  fold: 'Replier le menu',
  workspaceNav: 'Menu principal',
  account: 'Compte de {{name}}',
  threadsAwaiting: '{{n}} {{n:conversation attend|conversations attendent}} votre réponse',
  skipToContent: 'Aller au contenu',
} as const;

/** The sections of the main menu; part of the group `nav`. */
export const frameNav = {
  work: 'Travail',
  toSee: '{{n}} à voir',
} as const;

export const workspace = {
  switch: 'Espace de travail',
  current: 'Actuel',
  personal: 'Espace personnel',
} as const;

export const account = {
  menu: 'Compte',
  offline: 'Hors connexion',
  working: '{{n}} {{n:agent|agents}} au travail',
} as const;
