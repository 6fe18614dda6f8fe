import type { Act } from '@dovrane/ui';
import type { EditorControls } from '../../controls/editorControls.ts';
import { textControls } from '../../controls/textControls.ts';
import { cellBar } from './cellBar.ts';
import { selectionBar, shapeBar, type Panes } from './shapeBar.ts';

interface Bar {
  kind: 'text' | 'cell' | 'shape' | 'several';
  acts: Act[];
  label: string;
  menuLabel: string;
  closeLabel: string;
  leave: () => void;
}

/** The bar for what is chosen now. In a table that is the cell, until letters are chosen in it. */
export function barOf(controls: EditorControls, panes: Panes): Bar | undefined {
  const { editor, ui, t } = controls;
  const deselect = { closeLabel: t('pnlDeselect'), leave: () => editor.selectShapes([]) };

  const cells = ui.selectedIsTable && !ui.hasSelection ? cellBar(controls) : [];
  if (cells.length > 0) {
    const words = { label: t('pnlCellQuickActions'), menuLabel: t('pnlMoreCellActions') };
    return { kind: 'cell', acts: cells, ...words, ...deselect };
  }
  if (ui.hasCaret) {
    return {
      kind: 'text',
      acts: textControls(controls),
      label: t('pnlTextQuickActions'),
      menuLabel: t('pnlMoreTextActions'),
      closeLabel: t('pnlLeaveText'),
      leave: () => editor.selectShapes(editor.selectedShapes),
    };
  }
  const menuLabel = t('pnlMoreShapeActions');
  if (editor.selectedShapes.length > 1) {
    const label = t('pnlSelectionQuickActions');
    return { kind: 'several', acts: selectionBar(controls), label, menuLabel, ...deselect };
  }
  if (!ui.hasShape) return undefined;
  const label = t('pnlShapeQuickActions');
  return { kind: 'shape', acts: shapeBar(controls, panes), label, menuLabel, ...deselect };
}
