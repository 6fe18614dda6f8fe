import { hrefOf, linkBase } from '../address/query.ts';

/** The same page with or without the question whether to sign out. */
export function signoutHref(url: URL, asks: boolean): string {
  const next = linkBase(url);
  if (asks) next.searchParams.set('signout', '1');
  else next.searchParams.delete('signout');
  return hrefOf(next);
}
