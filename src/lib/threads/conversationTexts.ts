import { bringTexts } from '#lib/core/translate.svelte.ts';
import { runs } from '#lib/runs/area.ts';
import { threads } from './area.ts';

/** A conversation tells of itself, and of what agents do in it. */
export const bringConversationTexts = () => bringTexts(threads.texts, runs.texts);
