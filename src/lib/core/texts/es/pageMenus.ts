import type { pageMenus as french } from '../fr/pageMenus.ts';
import { translationOf } from '../dictionary.ts';

export const pageMenus = translationOf<typeof french>()({
  pageActions: 'Acciones de la página',
  logoutConfirmTitle: '¿Cerrar sesión?',
  logoutConfirmBody: 'Tus conversaciones se conservan y los agentes siguen trabajando.',
  logoutConfirmAction: 'Cerrar sesión',
});
