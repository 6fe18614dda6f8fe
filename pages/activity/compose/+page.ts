import { loadCompose } from '#lib/mail/loadCompose.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadCompose;
