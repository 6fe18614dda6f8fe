import type { PanelView } from '#lib/artifacts/panelView.ts';
import DocumentZone from './DocumentZone.svelte';

const panelView: PanelView = { View: DocumentZone };
export default panelView;
