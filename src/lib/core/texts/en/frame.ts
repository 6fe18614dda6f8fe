import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/frame.ts';

export default translationOf<typeof french>()({
  sidebar: {
    toggleSidebar: 'Open or close the menu',
    expand: 'Expand the menu',
    fold: 'Collapse the menu',
    workspaceNav: 'Main menu',
    account: 'Account of {{name}}',
    threadsAwaiting: '{{n}} {{n:conversation is|conversations are}} waiting for your answer',
    skipToContent: 'Skip to content',
  },
  account: { menu: 'Account', offline: 'Offline', working: '{{n}} {{n:agent|agents}} working' },
  workspace: { switch: 'Workspace', current: 'Current', personal: 'Personal' },
  nav: {
    pageActions: 'Page actions',
    logoutConfirmTitle: 'Sign out?',
    logoutConfirmBody: 'Your conversations stay saved, and agents at work carry on.',
    logoutLosesChanges: 'What you have changed and not saved is lost.',
    logoutConfirmAction: 'Sign out',
  },
  chat: { viewDetailed: 'Show every step', viewSimple: 'Sum up the steps' },
  threadDetails: { title: 'Details' },
  settings: {
    switchToDark: 'Switch to the dark theme',
    switchToLight: 'Switch to the light theme',
    theme: 'Theme',
    themeLight: 'Light',
    themeSystem: 'System',
    themeDark: 'Dark',
    language: 'Language',
    settingWrite: { failed: 'The change couldn’t be saved. Try again.' },
  },
  palette: {
    title: 'Search everything',
    placeholder: 'A conversation, a page, an action…',
    hint: 'Type a few letters.',
    nothing: 'Nothing found',
    conversation: 'Conversation',
    groups: {
      act: 'Actions',
      patient: 'Patients',
      tariff: 'Tariff items',
      artifact: 'Documents',
      go: 'Go to',
    },
  },
  toasts: { restoredVersion: 'Version {{version}} restored', changeApplied: 'Change applied' },
  notifications: { label: 'Notifications', open: 'Open' },
});
