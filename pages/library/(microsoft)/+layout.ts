import { loadMicrosoftPlaces } from '#lib/m365/loadMicrosoftPlaces.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = loadMicrosoftPlaces;
