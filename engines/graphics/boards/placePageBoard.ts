import type { Artboard } from '../scene/scene.ts';
import type { DvgShape, ImageShape } from '../scene/shapes.ts';
import { placeForBoard } from './boardRules.ts';
import { presetForSize } from './presets.ts';

/** How a web page looks. */
export interface PagePicture {
  /** The picture's path or "data:" address. */
  path: string;
  width: number;
  height: number;
  name: string;
  source: { artifactId: string; path: string };
}

interface Scene {
  readonly shapes: readonly DvgShape[];
  readonly artboards: readonly Artboard[];
}

export type PageBoardOutcome =
  { ok: true; doc: Scene; boardId: string } | { ok: false; reason: 'size' | 'path' };

/** A web page as a board of its own; the board that is named shows it as it looks now. */
export function placePageBoard(
  { shapes, artboards }: Scene,
  page: PagePicture,
  boardId?: string,
): PageBoardOutcome {
  const { path, width: w, height: h, name } = page;
  if (![w, h].every((side) => Number.isFinite(side) && side > 0)) {
    return { ok: false, reason: 'size' };
  }
  if (path.trim() === '') return { ok: false, reason: 'path' };
  const former = artboards.find(({ id }) => id === boardId);
  const preset = presetForSize(w, h)?.id ?? former?.preset;
  const board: Artboard = {
    ...(former ?? { id: crypto.randomUUID(), name, ...placeForBoard(artboards) }),
    w,
    h,
    nature: 'web',
    ...(preset !== undefined && { preset }),
  };
  const id = pictureIdOf(board);
  const before = shapes.find((shape) => shape.id === id);
  const picture: ImageShape = {
    id,
    kind: 'image',
    name,
    href: path,
    x: board.x,
    y: board.y,
    w,
    h,
    stroke: 'none',
    strokeWidth: 0,
    fill: 'none',
    source: { ...page.source, live: true },
    // So that nobody moves it who draws on it.
    ...(before?.locked && { locked: true }),
  };
  return {
    ok: true,
    boardId: board.id,
    doc: {
      artboards: former
        ? artboards.map((one) => (one === former ? board : one))
        : [...artboards, board],
      // What somebody has drawn on the page stays in sight.
      shapes: before
        ? shapes.map((shape) => (shape === before ? picture : shape))
        : [...shapes, picture],
    },
  };
}

const pictureIdOf = ({ id }: Pick<Artboard, 'id'>) => `${id}-screen`;

/** The web page that a board shows. */
export function pageOnBoard(
  shapes: readonly DvgShape[],
  board: Pick<Artboard, 'id'>,
): { artifactId: string; name: string } | undefined {
  const shape = shapes.find(({ id }) => id === pictureIdOf(board));
  const source = shape?.kind === 'image' ? shape.source : undefined;
  return source?.live ? { artifactId: source.artifactId, name: shape?.name ?? '' } : undefined;
}
