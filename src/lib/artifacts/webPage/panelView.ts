import type { PanelView } from '../panelView.ts';
import WebPageView from './WebPageView.svelte';

const panelView: PanelView = { View: WebPageView };
export default panelView;
