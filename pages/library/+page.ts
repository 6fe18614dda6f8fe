import { redirect } from '@sveltejs/kit';
import type { PageLoad } from './$types.js';

/** Nothing is kept here yet, so whoever comes here after signing in begins at the start page. */
export const load: PageLoad = () => redirect(307, '/');
