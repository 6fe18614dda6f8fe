import { settingsQueryHref, type PageAddress } from './settingsQueryHref.ts';

/** Where a form of the page posts to: the page as it stands, and the name of the action. */
export function actionHref(address: PageAddress, action: string): string {
  const [path = '', query] = settingsQueryHref(address, {}).split('?');
  return `${path}?/${action}${query ? `&${query}` : ''}`;
}
