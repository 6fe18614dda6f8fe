import type { ColourLabels, NamedColour } from '@dovrane/ui';
import { paletteSwatches } from './paletteSwatches.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import type { EditorTranslator } from '../texts/editorTexts.ts';
import type { UiState } from '../uiState.ts';

/** What all controls around the canvas are given. `ui` is new after every change, so that they are drawn again. */
export interface EditorControls {
  editor: PresentationEditor;
  ui: UiState;
  t: EditorTranslator;
  locale: string;
}

export const swatchesOf = ({ editor, t }: EditorControls): NamedColour[] =>
  paletteSwatches(editor.activeDesignInfo(), t);

/** With a colour of one's own as the last choice. */
export const colourLabels = (t: EditorTranslator, label: string, none: string): ColourLabels => ({
  label,
  none,
  custom: {
    label: t('pnlCustomColor'),
    fieldLabel: label,
    pickLabel: t('pnlPickColor'),
    applyLabel: t('pnlApply'),
  },
});
