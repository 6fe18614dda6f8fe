import { placeOfRef, type CellPlace, type CellRange } from '@dovrane/engines/sheets/references.ts';
import { BUCKET, type Axis, type GridModel } from './gridModel.ts';

export type Direction = 'down' | 'up' | 'left' | 'right';

/** The merged cells that hold a place. */
export function mergeAt(
  { merges, mergesByBucket }: GridModel,
  { row, column }: CellPlace,
): CellRange | undefined {
  return (mergesByBucket.get(Math.floor(row / BUCKET)) ?? [])
    .map((index) => merges[index])
    .find(
      (one) =>
        one && row >= one.top && row <= one.bottom && column >= one.left && column <= one.right,
    );
}

/** The cell that is meant by a place: of merged ones, the first holds what all show. */
export function chosenPlace(model: GridModel, place: CellPlace): CellPlace {
  const merge = mergeAt(model, place);
  return merge ? { row: merge.top, column: merge.left } : place;
}

/** One cell further. Merged cells count as one, and hidden ones are passed. */
export function nextPlace(model: GridModel, place: CellPlace, direction: Direction): CellPlace {
  const { top, left, bottom, right } = mergeAt(model, place) ?? {
    top: place.row,
    left: place.column,
    bottom: place.row,
    right: place.column,
  };
  const isDown = direction === 'down' || direction === 'up';
  const isOn = direction === 'down' || direction === 'right';
  const axis = isDown ? model.rows : model.columns;
  const next = seenFrom(axis, isDown ? (isOn ? bottom : top) : isOn ? right : left, isOn ? 1 : -1);
  if (next === undefined) return place;
  return chosenPlace(model, isDown ? { ...place, row: next } : { ...place, column: next });
}

function seenFrom({ count, offsets }: Axis, from: number, step: 1 | -1): number | undefined {
  for (let at = from + step; at >= 1 && at <= count; at += step) {
    if ((offsets[at] ?? 0) > (offsets[at - 1] ?? 0)) return at;
  }
  return undefined;
}

/** What keys do that lead somewhere else; `page` is how many rows are in sight. */
export function placeAfterKey(
  model: GridModel,
  place: CellPlace,
  { key, ctrlKey, metaKey, shiftKey }: KeyboardEvent,
  { page, last }: { page: number; last: CellPlace },
): CellPlace | undefined {
  const isFar = ctrlKey || metaKey;
  const clamped = (row: number) => Math.min(Math.max(row, 1), model.rows.count);
  switch (key) {
    case 'ArrowDown':
    case 'ArrowUp':
    case 'ArrowLeft':
    case 'ArrowRight': {
      const direction = ARROWS[key];
      return isFar ? edgeOf(model, place, direction) : nextPlace(model, place, direction);
    }
    case 'Enter':
      return nextPlace(model, place, shiftKey ? 'up' : 'down');
    case 'PageDown':
      return { ...place, row: clamped(place.row + page) };
    case 'PageUp':
      return { ...place, row: clamped(place.row - page) };
    case 'Home':
      return { row: isFar ? 1 : place.row, column: 1 };
    case 'End':
      return isFar ? last : { ...place, column: model.filled.get(place.row).at(-1) ?? 1 };
    default:
      return undefined;
  }
}

const ARROWS = {
  ArrowDown: 'down',
  ArrowUp: 'up',
  ArrowLeft: 'left',
  ArrowRight: 'right',
} as const;

/** Where a block of filled cells ends, or the next one begins. */
function edgeOf(model: GridModel, from: CellPlace, direction: Direction): CellPlace {
  const isFilled = ({ row, column }: CellPlace) => model.filled.get(row).includes(column);
  let place = nextPlace(model, from, direction);
  const isWithin = isFilled(from) && isFilled(place);
  for (;;) {
    const next = nextPlace(model, place, direction);
    if (next.row === place.row && next.column === place.column) return place;
    if (isWithin ? !isFilled(next) : isFilled(place)) return place;
    place = next;
  }
}

export const samePlace = (one: CellPlace, other: CellPlace) =>
  one.row === other.row && one.column === other.column;

export const placeIn = (ref: string): CellPlace => placeOfRef(ref) ?? { row: 1, column: 1 };
