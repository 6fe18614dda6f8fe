import { bringTexts } from '#lib/core/translate.svelte.ts';
import DocumentRibbon from './DocumentRibbon.svelte';
import DocumentZoneBar from './DocumentZoneBar.svelte';
import { documentStageT, stageTexts } from '../stageTexts.ts';

export interface Ribbon {
  DocumentRibbon: typeof DocumentRibbon;
  DocumentZoneBar: typeof DocumentZoneBar;
  documentStageT: typeof documentStageT;
}

/** All that stands around a document that one writes in, with its texts. */
export async function openRibbon(): Promise<Ribbon> {
  await bringTexts(stageTexts);
  return { DocumentRibbon, DocumentZoneBar, documentStageT };
}
