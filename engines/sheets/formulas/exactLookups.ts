import {
  ArrayValueObject,
  ErrorType,
  ErrorValueObject,
  NumberValueObject,
  type BaseValueObject,
} from '@univerjs/engine-formula';

export const LOOKUPS = new Set(['VLOOKUP', 'HLOOKUP', 'MATCH', 'XLOOKUP']);

type Calculate<Result> = (...args: BaseValueObject[]) => Result;

/**
 * The library compares what is looked up with every row of a range, each time. Here a range is gone through once, and
 * the function itself gets the one row that holds the value, so that it still says what comes of it. Undefined for
 * whatever is no exact look-up of a single value.
 */
export function exactLookup<Result>(
  name: string,
  calculate: Calculate<Result>,
  args: BaseValueObject[],
): Result | BaseValueObject | undefined {
  const [given, range, third, fourth, ...modes] = args;
  const value = given && singleOf(given);
  if (!given || !value || !isTelling(value) || !(range instanceof ArrayValueObject) || !third) {
    return undefined;
  }
  const rest = args.slice(2);
  switch (name) {
    case 'VLOOKUP': {
      const row = isExact(fourth) ? placeIn(range, 'column', value) : undefined;
      const table = row === undefined ? undefined : rowOf(range, row ?? 0);
      return table && calculate(given, table, ...rest);
    }
    case 'HLOOKUP': {
      const column = isExact(fourth) ? placeIn(range, 'row', value) : undefined;
      const table = column === undefined ? undefined : columnOf(range, column ?? 0);
      return table && calculate(given, table, ...rest);
    }
    case 'MATCH': {
      const side = sideOf(range);
      if (!side || !isExact(third)) return undefined;
      const place = placeIn(range, side, value, true);
      const found =
        place === null
          ? ErrorValueObject.create(ErrorType.NA)
          : NumberValueObject.create(place + 1);
      return given instanceof ArrayValueObject ? given.mapValue(() => found) : found;
    }
    case 'XLOOKUP': {
      const side = sideOf(range);
      const [mode, order] = modes;
      const isUsual = (!mode || isNumber(mode, 0)) && (!order || isNumber(order, 1));
      if (!side || !isUsual || !(third instanceof ArrayValueObject)) return undefined;
      const [length, same] =
        side === 'column'
          ? [range.getRowCount(), third.getRowCount()]
          : [range.getColumnCount(), third.getColumnCount()];
      if (length !== same) return undefined;
      const place = placeIn(range, side, value) ?? 0;
      const one = side === 'column' ? rowOf : columnOf;
      const [within, answers] = [one(range, place), one(third, place)];
      return within && answers && calculate(given, within, answers, ...args.slice(3));
    }
    default:
      return undefined;
  }
}

const rowOf = (range: ArrayValueObject, row: number) => range.slice([row, row + 1]);
const columnOf = (range: ArrayValueObject, column: number) =>
  range.slice(undefined, [column, column + 1]);

type Side = 'column' | 'row';

const sideOf = (range: ArrayValueObject): Side | undefined =>
  range.getColumnCount() === 1 ? 'column' : range.getRowCount() === 1 ? 'row' : undefined;

function singleOf(value: BaseValueObject): BaseValueObject | undefined {
  if (!(value instanceof ArrayValueObject)) return value;
  const isOne = value.getRowCount() === 1 && value.getColumnCount() === 1;
  return isOne ? value.getFirstCell() : undefined;
}

/** Empty cells are like nothing and like zero, and some signs stand for others. */
function isTelling(value: BaseValueObject): boolean {
  const said = value.getValue();
  if (value.isString()) return said !== '' && !/[*?~]/.test(String(said));
  return value.isNumber() && said !== 0;
}

const isNumber = (value: BaseValueObject, number: number): boolean => {
  const one = singleOf(value);
  return one?.isNumber() === true && one.getValue() === number;
};

/** As the last argument says it: FALSE or 0. */
const isExact = (mode: BaseValueObject | undefined): boolean =>
  mode !== undefined && (isNumber(mode, 0) || singleOf(mode)?.getValue() === false);

/** Where a range holds what, by the texts of `keyOf`. As the range, it lives for one calculation. */
const indexes = new WeakMap<ArrayValueObject, Partial<Record<Side, Map<string, number[]>>>>();

/** The first place of a value in the first column or row; null when it is not there. */
function placeIn(
  range: ArrayValueObject,
  side: Side,
  value: BaseValueObject,
  isStrict = false,
): number | null {
  const known = indexes.get(range) ?? {};
  indexes.set(range, known);
  const index = (known[side] ??= indexOf(range, side));
  const place = index.get(keyOf(value))?.find((at) => {
    const cell = cellAt(range, side, at);
    if (isStrict && value.isNumber()) return cell?.getValue() === value.getValue();
    return cell?.isEqual(value).getValue() === true;
  });
  return place ?? null;
}

const cellAt = (range: ArrayValueObject, side: Side, at: number) =>
  side === 'column' ? range.get(at, 0) : range.get(0, at);

function indexOf(range: ArrayValueObject, side: Side): Map<string, number[]> {
  const index = new Map<string, number[]>();
  const length = side === 'column' ? range.getRowCount() : range.getColumnCount();
  for (let at = 0; at < length; at += 1) {
    const cell = cellAt(range, side, at);
    if (!cell || !(cell.isString() || cell.isNumber())) continue;
    const key = keyOf(cell);
    const places = index.get(key);
    if (places) places.push(at);
    else index.set(key, [at]);
  }
  return index;
}

/** The same for all values that the library takes for equal; it has the last word on those that share one. */
function keyOf(value: BaseValueObject): string {
  const said = value.getValue();
  if (typeof said === 'number') return `#${Number(said.toPrecision(12))}`;
  return String(said)
    .toLowerCase()
    .normalize('NFKC')
    .replaceAll('ß', 'ss')
    .replaceAll('æ', 'ae')
    .replaceAll('œ', 'oe');
}
