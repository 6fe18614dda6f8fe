import type { PanelView } from '#lib/artifacts/panelView.ts';
import LessonPanel from './LessonPanel.svelte';

const panelView: PanelView = { View: LessonPanel };
export default panelView;
