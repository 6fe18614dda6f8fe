import type { PanelView } from '#lib/artifacts/panelView.ts';
import GraphicPanel from './stage/GraphicPanel.svelte';

const panelView: PanelView = { View: GraphicPanel };
export default panelView;
