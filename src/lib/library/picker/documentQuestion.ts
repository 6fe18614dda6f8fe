import type { AttachingComposer } from '#lib/area/attachEntry.ts';
import { createOpenState } from '#lib/core/dialogState.svelte.ts';

/** Which document goes with the message of this composer. */
export const documentQuestion = createOpenState<AttachingComposer>();
