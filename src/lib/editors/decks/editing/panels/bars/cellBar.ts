import { arrangeActs, tableActs, type Act } from '@dovrane/ui';
import type { EditorControls } from '../../controls/editorControls.ts';

/** What can be done with the cell that is chosen or holds the caret; nothing outside tables. */
export function cellBar({ editor, t }: EditorControls): Act[] {
  const can = editor.tableAbilities();
  if (!can) return [];
  const table = tableActs(
    {
      insertRow: {
        above: () => void editor.tableInsertRow(false),
        below: () => void editor.tableInsertRow(true),
      },
      insertColumn: {
        left: () => void editor.tableInsertColumn(false),
        right: () => void editor.tableInsertColumn(true),
      },
      merge: {
        right: () => void editor.tableMergeRight(),
        down: () => void editor.tableMergeDown(),
        rightReason: can.mergeRight ? undefined : t('pnlMergeRightRefused'),
        downReason: can.mergeDown ? undefined : t('pnlMergeDownRefused'),
      },
      split: {
        run: () => void editor.tableSplitCell(),
        reason: can.split ? undefined : t('pnlSplitRefused'),
      },
      deleteRow: {
        run: () => void editor.tableDeleteRow(),
        reason: can.deleteRow ? undefined : t('pnlDeleteRowRefused'),
      },
      deleteColumn: {
        run: () => void editor.tableDeleteColumn(),
        reason: can.deleteCol ? undefined : t('pnlDeleteColumnRefused'),
      },
    },
    {
      insertRow: t('pnlInsertRow'),
      above: t('ribInsertRowAbove'),
      below: t('ribInsertRowBelow'),
      insertColumn: t('pnlInsertColumn'),
      left: t('ribInsertColLeft'),
      right: t('ribInsertColRight'),
      merge: t('ribMerge'),
      mergeRight: t('ribMergeRight'),
      mergeDown: t('ribMergeDown'),
      split: t('ribSplit'),
      delete: t('ribDelete'),
      deleteRow: t('ribDeleteRow'),
      deleteColumn: t('ribDeleteCol'),
    },
  );
  const duplicate = { duplicate: () => void editor.tableDuplicate() };
  return [...table, ...arrangeActs(duplicate, { duplicate: t('ribDuplicateTable') })];
}
