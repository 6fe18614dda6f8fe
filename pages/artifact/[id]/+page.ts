import { loadArtifactRoute } from '#lib/artifacts/loadArtifactRoute.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadArtifactRoute(event.params.id, event);
