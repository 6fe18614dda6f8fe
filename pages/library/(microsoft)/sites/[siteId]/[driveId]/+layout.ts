import { loadBesideListing } from '#lib/m365/loadBesideListing.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = loadBesideListing;
