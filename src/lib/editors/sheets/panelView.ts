import type { PanelView } from '#lib/artifacts/panelView.ts';
import { libraryAssetUrl } from '#lib/bridge/wire/artifactAddresses.ts';
import WorkbookZone from './panel/WorkbookZone.svelte';
import { saveWithComments } from './saveWithComments.ts';

const panelView: PanelView = {
  View: WorkbookZone,
  save: (artifact, file) =>
    saveWithComments(
      artifact,
      file,
      libraryAssetUrl(artifact.artifactId, file, artifact.headVersion),
    ),
};
export default panelView;
