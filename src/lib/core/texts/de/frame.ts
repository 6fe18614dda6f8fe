import type {
  frameSidebar as frenchFrameSidebar,
  frameNav as frenchFrameNav,
  workspace as frenchWorkspace,
  account as frenchAccount,
} from '../fr/frame.ts';
import { translationOf } from '../dictionary.ts';

export const frameSidebar = translationOf<typeof frenchFrameSidebar>()({
  toggleSidebar: 'Menü öffnen oder schliessen',
  expand: 'Menü ausklappen',
  fold: 'Menü einklappen',
  workspaceNav: 'Hauptmenü',
  account: 'Konto von {{name}}',
  threadsAwaiting: '{{n}} {{n:Unterhaltung wartet|Unterhaltungen warten}} auf Ihre Antwort',
  skipToContent: 'Zum Inhalt springen',
});

export const frameNav = translationOf<typeof frenchFrameNav>()({
  work: 'Arbeit',
  toSee: '{{n}} anzusehen',
});

export const workspace = translationOf<typeof frenchWorkspace>()({
  switch: 'Arbeitsbereich',
  current: 'Aktuell',
  personal: 'Persönlich',
});

export const account = translationOf<typeof frenchAccount>()({
  menu: 'Konto',
  offline: 'Offline',
  working: '{{n}} {{n:Agent|Agenten}} bei der Arbeit',
});
