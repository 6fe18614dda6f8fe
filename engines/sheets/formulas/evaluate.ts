import {
  CellValueType,
  LocaleType,
  LogLevel,
  Univer,
  UniverInstanceType,
  type ICellData,
  type IWorkbookData,
  type Nullable,
} from '@univerjs/core';
import {
  ArrayValueObject,
  ErrorType,
  ErrorValueObject,
  NumberValueObject,
  FormulaDataModel,
  ICalculateFormulaService,
  IDefinedNamesService,
  IFunctionService,
  ISuperTableService,
  UniverFormulaEnginePlugin,
  type BaseValueObject,
  type IFormulaDatasetConfig,
} from '@univerjs/engine-formula';
import { OfficePackage } from '../../office/officePackage.ts';
import type { CellResult } from '../editing/edits.ts';
import { readWorkbookAndProperties } from '../readWorkbook.ts';
import type { Workbook } from '../records.ts';
import { refOf } from '../references.ts';
import { cellsToEngineInputs, usedRange } from './engineInputs.ts';
import { exactLookup, LOOKUPS } from './exactLookups.ts';
import { readDefinedNames, readTables, type DefinedName, type NamedTable } from './readNames.ts';
import { isFromOutside, readyFormula } from './readyFormula.ts';

/** What the formulas of a sheet give, by their cells. */
export interface EvaluatedSheet {
  name: string;
  /** As plain texts. */
  values: ReadonlyMap<string, string>;
  results: ReadonlyMap<string, CellResult>;
}

/** Everything that formulas can ask for. */
export interface Calculable {
  book: Workbook;
  names: readonly DefinedName[];
  tables: readonly NamedTable[];
}

export function readCalculable(bytes: Uint8Array): Calculable {
  const file = new OfficePackage(bytes);
  return {
    book: readWorkbookAndProperties(bytes),
    names: readDefinedNames(file),
    tables: readTables(file),
  };
}

const UNIT = 'workbook';
const idOf = (sheet: number) => `sheet${sheet}`;

/** Calculates all formulas of a workbook. One that names other files, or that cannot be calculated, is left out. */
export async function evaluateWorkbook(bytes: Uint8Array): Promise<EvaluatedSheet[]> {
  return evaluate(readCalculable(bytes));
}

export async function evaluate({ book, names, tables }: Calculable): Promise<EvaluatedSheet[]> {
  const univer = new Univer({
    locale: LocaleType.EN_US,
    logLevel: LogLevel.SILENT,
    locales: { [LocaleType.EN_US]: {} },
  });
  try {
    univer.registerPlugin(UniverFormulaEnginePlugin);
    const services = univer.__getInjector();
    univer.createUnit(UniverInstanceType.UNIVER_SHEET, workbookData(book, tables));
    guardFunctions(services.get(IFunctionService));
    const defined = services.get(IDefinedNamesService);
    for (const [index, { name, formula, sheet }] of names.entries()) {
      if (formula === '' || name.startsWith('_xlnm.')) continue;
      defined.registerDefinedName(UNIT, {
        id: `name${index}`,
        name,
        formulaOrRefString: readyFormula(formula),
        localSheetId: sheet === undefined ? 'AllDefaultWorkbook' : idOf(sheet),
      });
    }
    const known = services.get(ISuperTableService);
    for (const { name, sheet, range, columns, hasHeading, hasTotals } of tables) {
      known.registerTable(UNIT, name, {
        sheetId: idOf(sheet),
        range: {
          startRow: range.top - 1,
          endRow: range.bottom - 1,
          startColumn: range.left - 1,
          endColumn: range.right - 1,
        },
        titleMap: new Map(columns.map((title, index) => [title, index])),
        showHeader: hasHeading,
        showFooter: hasTotals,
      });
    }
    const service = services.get(ICalculateFormulaService);
    const ended = new Promise<
      Parameters<Parameters<typeof service.executionCompleteListener$.subscribe>[0] & object>[0]
    >((end) => service.executionCompleteListener$.subscribe(end));
    const config: IFormulaDatasetConfig = {
      formulaData: services.get(FormulaDataModel).getFormulaData(),
      forceCalculate: true,
      arrayFormulaCellData: {},
      arrayFormulaRange: {},
      dirtyRanges: [],
      dirtyNameMap: {},
      dirtyDefinedNameMap: {},
      dirtyUnitFeatureMap: {},
      dirtyUnitOtherFormulaMap: {},
      clearDependencyTreeCache: {},
    };
    await service.execute(config);
    const { unitData } = await ended;
    return book.sheets.map(({ name, cells }, sheet) => {
      const calculated = unitData[UNIT]?.[idOf(sheet)];
      const results = new Map<string, CellResult>();
      for (const place of cells.formulas()) {
        if (isFromOutside(cells.at(place.row, place.column)?.formula ?? '')) continue;
        const result = resultOf(calculated?.getValue(place.row - 1, place.column - 1));
        if (result) results.set(refOf(place), result);
      }
      const values = new Map([...results].map(([ref, result]) => [ref, textOf(result)]));
      return { name, values, results };
    });
  } finally {
    univer.dispose();
  }
}

/** They count with digits that are kept as a text. */
const COUNTING = new Set<string>(
  (
    'ABS ACOS ACOSH ASIN ASINH ATAN ATAN2 ATANH CEILING COMBIN COS COSH DEGREES EVEN EXP FACT FLOOR INT LN LOG LOG10 ' +
    'MOD ODD POWER RADIANS ROUND ROUNDDOWN ROUNDUP SIGN SIN SINH SQRT TAN TANH TRUNC'
  ).split(' '),
);

/** One that throws would end the whole calculation. */
function guardFunctions(functions: IFunctionService): void {
  for (const [name, one] of functions.getExecutors()) {
    const calculate = one.calculate.bind(one);
    const isCounting = COUNTING.has(String(name));
    const isLookup = LOOKUPS.has(String(name));
    one.calculate = (...args) => {
      try {
        const given = isCounting ? args.map(counted) : args;
        const found = isLookup && exactLookup(String(name), calculate, given);
        return found || calculate(...given);
      } catch {
        return ErrorValueObject.create(ErrorType.VALUE);
      }
    };
  }
}

function counted(value: BaseValueObject): BaseValueObject {
  if (value instanceof ArrayValueObject) return value.mapValue(counted);
  const text = value.isString() ? String(value.getValue()).trim() : '';
  return text !== '' && Number.isFinite(Number(text))
    ? NumberValueObject.create(Number(text))
    : value;
}

function workbookData(book: Workbook, tables: readonly NamedTable[]): Partial<IWorkbookData> {
  const used = new Map(
    book.sheets.map(({ name, cells }) => [name.toLowerCase(), usedRange(cells)]),
  );
  return {
    id: UNIT,
    sheetOrder: book.sheets.map((_, sheet) => idOf(sheet)),
    sheets: Object.fromEntries(
      book.sheets.map(({ name, cells, layout }, sheet) => {
        const cellData: Record<number, Record<number, ICellData>> = {};
        const put = (row: number, column: number, cell: ICellData) => {
          (cellData[row - 1] ??= {})[column - 1] = cell;
        };
        const usedBy = (other: string) => used.get(other.toLowerCase());
        const own = tables.filter((table) => table.sheet === sheet);
        const tableAt = (row: number, column: number) =>
          own.find(({ range: { top, left, bottom, right } }) => {
            return row >= top && row <= bottom && column >= left && column <= right;
          })?.name;
        for (const one of cellsToEngineInputs(cells, { usedBy, tableAt })) {
          if (one.kind === 'input')
            put(one.row, one.col, one.isFormula ? { f: String(one.input) } : cellOf(one.input));
          else put(one.row, one.col, { f: arrayOver(one.height, one.width, one.formula) });
        }
        const { rows, columns } = usedRange(cells);
        const hidden = [...layout.rows].flatMap(([row, one]) =>
          one.hidden ? [[row - 1, { hd: 1 }] as const] : [],
        );
        const data = {
          id: idOf(sheet),
          name,
          cellData,
          rowCount: rows + 1,
          columnCount: columns + 1,
          rowData: Object.fromEntries(hidden),
        };
        return [idOf(sheet), data];
      }),
    ),
  };
}

const cellOf = (input: string | number | boolean): ICellData => {
  if (typeof input === 'number') return { v: input, t: CellValueType.NUMBER };
  if (typeof input === 'boolean') return { v: Number(input), t: CellValueType.BOOLEAN };
  return { v: input, t: CellValueType.STRING };
};

/** Fills a range of that size, as the file says, and no other. */
const arrayOver = (height: number, width: number, formula: string) =>
  `=TAKE(IF(SEQUENCE(${height},${width}),${formula.slice(1)}),${height},${width})`;

function resultOf(cell: Nullable<ICellData>): CellResult | undefined {
  const value = cell?.v;
  if (value === undefined || value === null) return undefined;
  if (cell?.t === CellValueType.BOOLEAN || typeof value === 'boolean') {
    return { type: 'b', value: value === true || value === 1 || value === 'TRUE' };
  }
  if (typeof value === 'number') return { type: 'n', value };
  if (cell?.t === CellValueType.NUMBER && value !== '') return { type: 'n', value: Number(value) };
  return ERRORS.has(value) ? { type: 'e', value } : { type: 'str', value };
}

const ERRORS = new Set([
  '#NULL!',
  '#DIV/0!',
  '#VALUE!',
  '#REF!',
  '#NAME?',
  '#NUM!',
  '#N/A',
  '#SPILL!',
  '#CALC!',
]);

const textOf = ({ type, value }: CellResult) =>
  type === 'b' ? String(value).toUpperCase() : String(value);
