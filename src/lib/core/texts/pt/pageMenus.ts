import type { pageMenus as french } from '../fr/pageMenus.ts';
import { translationOf } from '../dictionary.ts';

export const pageMenus = translationOf<typeof french>()({
  pageActions: 'Ações da página',
  logoutConfirmTitle: 'Terminar sessão?',
  logoutConfirmBody: 'As conversas ficam guardadas e os agentes continuam a trabalhar.',
  logoutConfirmAction: 'Terminar sessão',
});
