import { sameOriginPath } from '../links.ts';
import { isWeb } from '../platform.ts';
import { withQuery } from './address.ts';
import { isSharedLinkPath } from './library.ts';
import { legalPageHref1, legalPageHref2, legalPageHref3 } from './legal.ts';

export const signInPath = isWeb ? '/auth/start' : '/login';

/** Takes a path with or without its query. */
export function isSignInPath(path: string): boolean {
  return /^\/(?:login(?:[/?#]|$)|auth\/)/.test(path);
}

/** The pages that a person may see without signing in. */
export function isPublicPath(path: string): boolean {
  return (
    isSignInPath(path) ||
    isSharedLinkPath(path) ||
    ['/gallery', '/gallery/text', legalPageHref1(), legalPageHref2(), legalPageHref3()].includes(
      path,
    )
  );
}

/**
 * Where a signed-out person goes. After signing in, they come back to `returnPath`: by default the
 * page that they are on, with null nowhere in particular.
 */
export function signInHref(returnPath?: string | null): string {
  if (typeof window === 'undefined') return '/login';
  return withQuery(signInPath, entryQuery(returnPath));
}

/** As `signInHref`; with the flag set, for a person who still has to finish signing up. */
export function finishSignUpHref(returnPath: string | null | undefined, unfinished: boolean) {
  if (!unfinished || typeof window === 'undefined') return signInHref(returnPath);
  return withQuery('/login', { fin: FINISH_SIGN_UP, ...entryQuery(returnPath) });
}

export const onboardingPath = '/onboarding';

/** The entrance pages, which have no frame around them. */
export const standsAlone = (path: string) => isPublicPath(path) || path === onboardingPath;

/** The first step of a new person, who goes on to `returnPath` from there. */
export function onboardingHref(returnPath: string): string {
  return withQuery(onboardingPath, entryQuery(returnPath));
}

export function isFinishSignUp(query: URLSearchParams): boolean {
  return query.get('fin') === FINISH_SIGN_UP;
}

/** Where to go after signing in; null unless the query names a page of the client's own. */
export function nextTarget(query = new URLSearchParams(location.search)): string | null {
  const path = sameOriginPath(query.get('next') ?? '', location.origin);
  return path !== null && isReturnPath(path) ? path : null;
}

/** `external`: the service answers the address, so it is loaded as a whole page. */
export interface SignOutTarget {
  href: string;
  external: boolean;
}

export function signOutTarget({
  webMode = isWeb,
  issuerHref,
}: { webMode?: boolean; issuerHref?: string | null } = {}): SignOutTarget {
  const logout = typeof window === 'undefined' ? null : '/auth/logout';
  const href = webMode ? (issuerHref === undefined ? logout : issuerHref) : null;
  return href === null ? { href: signInHref(null), external: false } : { href, external: true };
}

const FINISH_SIGN_UP = 'enregistrement';

function entryQuery(returnPath: string | null | undefined) {
  const { pathname, search, hash } = location;
  const path = returnPath === undefined ? pathname + search + hash : (returnPath ?? '');
  return {
    lang: new URLSearchParams(search).get('lang'),
    next: isReturnPath(path) ? path : null,
  };
}

/** The start page is where everybody lands anyway, and signing in must not lead back to itself. */
function isReturnPath(path: string): boolean {
  return path.startsWith('/') && !START_PAGE.test(path) && !isSignInPath(path);
}

/** Also with the question whether to sign out, which is answered then. */
const START_PAGE = /^\/(?:\?(?:lang|signout)\b[^&#]*)?$/;
