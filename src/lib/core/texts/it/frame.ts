import type {
  frameSidebar as frenchFrameSidebar,
  frameNav as frenchFrameNav,
  workspace as frenchWorkspace,
  account as frenchAccount,
} from '../fr/frame.ts';
import { translationOf } from '../dictionary.ts';

export const frameSidebar = translationOf<typeof frenchFrameSidebar>()({
  toggleSidebar: 'Apri o chiudi il menu',
  expand: 'Espandi il menu',
  fold: 'Riduci il menu',
  workspaceNav: 'Menu principale',
  account: 'Account di {{name}}',
  threadsAwaiting: '{{n}} {{n:conversazione aspetta|conversazioni aspettano}} la tua risposta',
  skipToContent: 'Vai al contenuto',
});

export const frameNav = translationOf<typeof frenchFrameNav>()({
  work: 'Lavoro',
  toSee: '{{n}} da vedere',
});

export const workspace = translationOf<typeof frenchWorkspace>()({
  switch: 'Spazio di lavoro',
  current: 'Attuale',
  personal: 'Personale',
});

export const account = translationOf<typeof frenchAccount>()({
  menu: 'Account',
  offline: 'Offline',
  working: '{{n}} {{n:agente|agenti}} al lavoro',
});
