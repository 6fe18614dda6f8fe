import type { ArtifactStage } from '../stage.ts';
import PageStage from './PageStage.svelte';
import { pageFrameAddress } from './pageFrameAddress.ts';

/** Where web pages are looked at and written. */
export const pageStage: ArtifactStage = {
  open: async ({ artifactId, version }) => ({ src: pageFrameAddress(artifactId, version) }),
  Stage: PageStage,
};
export default pageStage;
