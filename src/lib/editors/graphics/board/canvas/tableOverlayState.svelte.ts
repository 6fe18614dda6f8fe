/** The field over the cell in which somebody writes; places are pixels of the view. */
export interface CellUi {
  visible: boolean;
  tableId: string;
  row: number;
  col: number;
  left: number;
  top: number;
  width: number;
  height: number;
  initial: string;
}

/** The menu of a cell; places are pixels of the screen. */
export type TableCtx = Pick<CellUi, 'visible' | 'tableId' | 'row' | 'col' | 'left' | 'top'>;

const NOWHERE = { visible: false, tableId: '', row: 0, col: 0, left: 0, top: 0 };

export function createTableOverlayState() {
  let cellUi = $state.raw<CellUi>({ ...NOWHERE, width: 0, height: 0, initial: '' });
  let tableCtx = $state.raw<TableCtx>(NOWHERE);
  const setCellUi = (fields: Partial<CellUi>) => void (cellUi = { ...cellUi, ...fields });
  const setTableCtx = (fields: Partial<TableCtx>) => void (tableCtx = { ...tableCtx, ...fields });
  return {
    get cellUi() {
      return cellUi;
    },
    get tableCtx() {
      return tableCtx;
    },
    setCellUi,
    setTableCtx,
    closeCellEditor: () => setCellUi({ visible: false }),
    closeTableCtx: () => setTableCtx({ visible: false }),
  };
}
