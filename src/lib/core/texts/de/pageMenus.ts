import type { pageMenus as french } from '../fr/pageMenus.ts';
import { translationOf } from '../dictionary.ts';

export const pageMenus = translationOf<typeof french>()({
  pageActions: 'Aktionen der Seite',
  logoutConfirmTitle: 'Abmelden?',
  logoutConfirmBody: 'Ihre Unterhaltungen bleiben gespeichert, und Agenten arbeiten weiter.',
  logoutConfirmAction: 'Abmelden',
});
