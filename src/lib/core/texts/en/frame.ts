import type {
  frameSidebar as frenchFrameSidebar,
  frameNav as frenchFrameNav,
  workspace as frenchWorkspace,
  account as frenchAccount,
} from '../fr/frame.ts';
import { translationOf } from '../dictionary.ts';

export const frameSidebar = translationOf<typeof frenchFrameSidebar>()({
  toggleSidebar: 'Open or close the menu',
  expand: 'Expand the menu',
  fold: 'Collapse the menu',
  workspaceNav: 'Main menu',
  account: 'Account of {{name}}',
  threadsAwaiting: '{{n}} {{n:conversation is|conversations are}} waiting for your answer',
  skipToContent: 'Skip to content',
});

export const frameNav = translationOf<typeof frenchFrameNav>()({
  work: 'Work',
  toSee: '{{n}} to review',
});

export const workspace = translationOf<typeof frenchWorkspace>()({
  switch: 'Workspace',
  current: 'Current',
  personal: 'Personal',
});

export const account = translationOf<typeof frenchAccount>()({
  menu: 'Account',
  offline: 'Offline',
  working: '{{n}} {{n:agent|agents}} working',
});
