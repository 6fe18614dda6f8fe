import type { pageMenus as french } from '../fr/pageMenus.ts';
import { translationOf } from '../dictionary.ts';

export const pageMenus = translationOf<typeof french>()({
  pageActions: 'Azioni della pagina',
  logoutConfirmTitle: 'Vuoi uscire?',
  logoutConfirmBody: 'Le tue conversazioni restano salvate e gli agenti al lavoro continuano.',
  logoutConfirmAction: 'Esci',
});
