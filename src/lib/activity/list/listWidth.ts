/** In pixels. */
export const ACTIVITY_LIST_WIDTH = { least: 288, most: 544, usual: 384 };

const COOKIE = '__Host-dovrane_activity_list_w';

/** A width that the list may have, such as "384px"; else null. */
export function listWidthValue(text: string): string | null {
  const width = /^\d{3}px$/.test(text) ? parseInt(text, 10) : 0;
  const { least, most } = ACTIVITY_LIST_WIDTH;
  return width >= least && width <= most ? text : null;
}

export function listWidthCookie(width: string): string | null {
  const value = listWidthValue(width);
  return value && `${COOKIE}=${value}; Path=/; Max-Age=31536000; Secure; SameSite=Lax`;
}

export function listWidthFromCookies(cookies: string): string | null {
  const own = cookies.split('; ').find((cookie) => cookie.startsWith(`${COOKIE}=`));
  return own === undefined ? null : listWidthValue(own.slice(COOKIE.length + 1));
}
