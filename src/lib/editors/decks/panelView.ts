import type { PanelView } from '#lib/artifacts/panelView.ts';
import PresentationPanel from './viewer/PresentationPanel.svelte';

const panelView: PanelView = { View: PresentationPanel };
export default panelView;
