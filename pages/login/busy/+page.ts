import { sameOriginPath } from '#lib/core/links.ts';
import { cloudSignInTarget } from '#lib/shell/entrance/cloudSignInTarget.ts';
import type { PageLoad } from './$types.js';

/** The service sends people here with the address that starts signing in again. */
export const load: PageLoad = ({ url }) => {
  const wanted = url.searchParams.get('restart');
  return { restart: (wanted && sameOriginPath(wanted, url.origin)) || cloudSignInTarget().href };
};
