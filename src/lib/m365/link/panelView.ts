/*
 * Wraps LinkView as the default export that bringLinkView imports on demand.
 */
import type { PanelView } from '#lib/artifacts/panelView.ts';
import LinkView from './LinkView.svelte';

const panelView: PanelView = { View: LinkView };
export default panelView;
