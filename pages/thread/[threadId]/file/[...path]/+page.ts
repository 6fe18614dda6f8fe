import { loadThreadFilePage } from '#lib/files/loadThreadFilePage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) =>
  loadThreadFilePage(event.params.threadId, event.params.path, event);
