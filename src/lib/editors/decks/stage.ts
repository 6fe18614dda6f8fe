import type { ArtifactStage } from '#lib/artifacts/stage.ts';
import DeckStage from './DeckStage.svelte';

/** Where slides are drawn and written. */
export const deckStage: ArtifactStage = {
  open: async ({ artifactId }) => ({ docId: artifactId }),
  Stage: DeckStage,
};
export default deckStage;
