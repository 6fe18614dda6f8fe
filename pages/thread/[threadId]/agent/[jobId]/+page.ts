import { loadAgentJobPage } from '#lib/threads/loadAgentJobPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) =>
  loadAgentJobPage(event.params.threadId, event.params.jobId, event);
