import { createOpenState } from '#lib/core/dialogState.svelte.ts';

/** What is shared: an artefact, by its bare id, or a folder with all that is below it. */
interface SharedThing {
  targetType: 'artifact' | 'folder';
  targetId: string;
  title: string;
}

/** What the share dialog is about, which every area can open. */
export const shareDialog = createOpenState<SharedThing>();

/** Asks over whatever page is shown who may see a thing. */
export const openShareDialog = shareDialog.open;
