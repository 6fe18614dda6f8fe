import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type { BlockEditor } from '../blockEditors.ts';
import ChartBlockEditor from './ChartBlockEditor.svelte';
import ContinueBlockEditor from './ContinueBlockEditor.svelte';
import DiagramBlockEditor from './DiagramBlockEditor.svelte';
import MatrixBlockEditor from './MatrixBlockEditor.svelte';
import SectionDividerBlockEditor from './SectionDividerBlockEditor.svelte';
import SpacerBlockEditor from './SpacerBlockEditor.svelte';

/** Of blocks that are drawn from what somebody writes, and of those that part a lesson. */
export const editors: Readonly<Record<string, BlockEditor>> = {
  chart: ChartBlockEditor,
  comparison_matrix: MatrixBlockEditor,
  mermaid_diagram: DiagramBlockEditor,
  spacer: SpacerBlockEditor,
  continue: ContinueBlockEditor,
  section_divider: SectionDividerBlockEditor,
};

export const texts: AreaTexts = {
  fr: () => import('./texts/fr.ts'),
  en: () => import('./texts/en.ts'),
  de: () => import('./texts/de.ts'),
  it: () => import('./texts/it.ts'),
  es: () => import('./texts/es.ts'),
  pt: () => import('./texts/pt.ts'),
};
