import type { pageMenus as french } from '../fr/pageMenus.ts';
import { translationOf } from '../dictionary.ts';

export const pageMenus = translationOf<typeof french>()({
  pageActions: 'Page actions',
  logoutConfirmTitle: 'Sign out?',
  logoutConfirmBody: 'Your conversations stay saved, and agents at work carry on.',
  logoutConfirmAction: 'Sign out',
});
