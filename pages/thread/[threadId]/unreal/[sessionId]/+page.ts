import { loadRemoteSessionPage } from '#lib/artifacts/loadRemoteSessionPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadRemoteSessionPage(event.params.sessionId, event);
