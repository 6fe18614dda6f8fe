import { lazyView } from '#lib/loading/lazyView.svelte.ts';

/** Most messages have no files: the code for them comes with the first. */
export const stripView = lazyView(() => import('./AttachmentsStrip.svelte'));
