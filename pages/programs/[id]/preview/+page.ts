import { loadVersionPreview } from '#lib/programs/loadVersionPreview.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadVersionPreview(event, event.params.id);
