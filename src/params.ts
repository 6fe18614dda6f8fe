import { defineParams } from '@sveltejs/kit/params';

/** What a part of a route's address may be, for `[name=…]` in the names of route folders. */
export const params = defineParams({
  /** An address that names no file: a file that is missing must not be answered with a page. */
  page: (path) => (/\.\w+$/.test(path) ? undefined : path),
  /** Where items of the inbox lie that are put away. */
  tier: (path) => (path === 'archived' || path === 'trash' ? path : undefined),
});
