import { hrefWith } from '../address/query.ts';

/** The same page with or without the question whether to sign out. */
export function signoutHref(url: URL, asks: boolean): string {
  return hrefWith(url, { signout: asks ? '1' : undefined });
}
