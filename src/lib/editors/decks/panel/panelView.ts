import type { PanelView } from '#lib/artifacts/panelView.ts';
import DeckPanel from './DeckPanel.svelte';

const panelView: PanelView = { View: DeckPanel };
export default panelView;
