import { error } from '@sveltejs/kit';
import type { PageLoad } from './$types.js';

/** Every address that no other page claims. */
export const load: PageLoad = () => error(404, 'unknown route');
