import type { PanelView } from '#lib/artifacts/panelView.ts';
import { libraryAssetUrl } from '#lib/bridge/wire/artifactAddresses.ts';
import DocumentZone from './DocumentZone.svelte';

const panelView: PanelView = {
  View: DocumentZone,
  async save({ artifactId, headVersion }, file) {
    // What writes in documents is large.
    const { saveWithComments } = await import('./saving/saveWithComments.ts');
    return saveWithComments(artifactId, file, libraryAssetUrl(artifactId, file, headVersion));
  },
};
export default panelView;
