/** More of the group `nav`. */
export const pageMenus = {
  pageActions: 'Actions de la page',
  logoutConfirmTitle: 'Se déconnecter ?',
  logoutConfirmBody: 'Vos conversations restent enregistrées, et les agents au travail continuent.',
  logoutConfirmAction: 'Se déconnecter',
} as const;
