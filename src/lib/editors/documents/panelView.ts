import type { PanelView } from '#lib/artifacts/panelView.ts';
import { libraryAssetUrl } from '#lib/bridge/wire/artifactAddresses.ts';
import DocumentZone from './DocumentZone.svelte';

const panelView: PanelView = {
  View: DocumentZone,
  async save(artifact, file) {
    // What writes in documents is large.
    const { saveWithComments } = await import('./saving/saveWithComments.ts');
    const { artifactId, headVersion } = artifact;
    return saveWithComments(artifact, file, libraryAssetUrl(artifactId, file, headVersion));
  },
};
export default panelView;
