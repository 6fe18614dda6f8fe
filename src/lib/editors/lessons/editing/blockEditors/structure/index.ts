import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type { BlockEditor } from '../blockEditors.ts';
import ButtonBlockEditor from './ButtonBlockEditor.svelte';
import EmphasisBlockEditor from './EmphasisBlockEditor.svelte';
import KeyFigureBlockEditor from './KeyFigureBlockEditor.svelte';
import ListBlockEditor from './ListBlockEditor.svelte';
import ProgressBlockEditor from './ProgressBlockEditor.svelte';
import ReferencesBlockEditor from './ReferencesBlockEditor.svelte';
import TableBlockEditor from './TableBlockEditor.svelte';
import TwoColumnBlockEditor from './TwoColumnBlockEditor.svelte';
import XapiEventBadge from './XapiEventBadge.svelte';

/** Of blocks that arrange short texts. */
export const editors: Readonly<Record<string, BlockEditor>> = {
  table: TableBlockEditor,
  list: ListBlockEditor,
  progress_marker: ProgressBlockEditor,
  xapi_event: XapiEventBadge,
  button: ButtonBlockEditor,
  button_stack: ButtonBlockEditor,
  statement: EmphasisBlockEditor,
  note: EmphasisBlockEditor,
  references: ReferencesBlockEditor,
  key_figure: KeyFigureBlockEditor,
  two_column: TwoColumnBlockEditor,
};

export const texts: AreaTexts = {
  fr: () => import('./texts/fr.ts'),
  en: () => import('./texts/en.ts'),
  de: () => import('./texts/de.ts'),
  it: () => import('./texts/it.ts'),
  es: () => import('./texts/es.ts'),
  pt: () => import('./texts/pt.ts'),
};
