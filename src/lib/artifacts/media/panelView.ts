import type { PanelView } from '../panelView.ts';
import MediaArtifact from './MediaArtifact.svelte';

const panelView: PanelView = { View: MediaArtifact };
export default panelView;
