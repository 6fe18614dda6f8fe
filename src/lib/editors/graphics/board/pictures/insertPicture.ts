import type { Box, DvgShape, ImageShape, Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import { newId } from '../commands/newIds.ts';
import { boardDrawing } from '../fonts/boardDrawing.ts';
import type { BoardState } from '../state/boardState.svelte.ts';

/** Of the board's width, at most. */
const SHARE = 0.8;

/** What a drawing keeps of pictures. Others are drawn anew as one of these. */
const KEPT = ['image/png', 'image/jpeg', 'image/webp'];

/** The picture that was chosen in a file field. False when it is none that the browser can read. */
export async function insertPictureFile(board: BoardState, frame: Box, event: Event) {
  const input = event.currentTarget;
  if (!(input instanceof HTMLInputElement)) return false;
  const [file] = input.files ?? [];
  // The same file can be chosen again.
  input.value = '';
  return file ? insertPicture(board, frame, file) : false;
}

/**
 * In the middle of the active board beneath everything else, or where it was dropped, on top. A drawing comes as shapes
 * that can be changed, on top too, if they look like it. Whoever writes gets it at the caret.
 */
export async function insertPicture(
  board: BoardState,
  frame: Box,
  file: Blob,
  at?: Point,
): Promise<boolean> {
  const isDrawing = file.type === 'image/svg+xml';
  if (isDrawing && !board.embed) return insertDrawing(board, frame, file, at);
  const picture = await readPicture(file);
  if (!picture) return false;
  if (board.embed) {
    board.embed({ ...picture, name: file instanceof File ? file.name : '' });
    return true;
  }
  putPicture(board, picture.href, placeFor(board, frame, picture, at), at !== undefined);
  return true;
}

async function insertDrawing(board: BoardState, frame: Box, file: Blob, at?: Point) {
  const { drawingAsPng, openDrawing, shapesOfDrawing } = await import('./readDrawing.ts');
  const opened = await openDrawing(file);
  if (!opened) return false;
  const place = placeFor(board, frame, opened, at);
  const shapes = await shapesOfDrawing(opened, place, boardDrawing(board), newId);
  if (shapes.length === 0) putPicture(board, drawingAsPng(opened, place), place, at !== undefined);
  else {
    const groups = shapes.length > 1 ? { groups: [newId()] } : {};
    put(board, [...board.shapes, ...shapes.map((shape) => ({ ...shape, ...groups }))], shapes);
  }
  return true;
}

/** In its own size, unless the board is too small for it. */
function placeFor(
  { boards, activeBoard }: BoardState,
  frame: Box,
  { width, height }: { width: number; height: number },
  at?: Point,
): Box {
  const home = boards.find(({ id }) => id === activeBoard) ?? boards[0] ?? frame;
  const w = Math.min(SHARE * home.w, width);
  const h = (w * height) / width;
  const centre = at ?? { x: home.x + home.w / 2, y: home.y + home.h / 2 };
  return { x: centre.x - w / 2, y: centre.y - h / 2, w, h };
}

function putPicture(board: BoardState, href: string, place: Box, isOnTop: boolean): void {
  const shape: ImageShape = {
    id: newId(),
    kind: 'image',
    href,
    ...place,
    stroke: 'none',
    strokeWidth: 0,
    fill: 'none',
  };
  put(board, isOnTop ? [...board.shapes, shape] : [shape, ...board.shapes], [shape]);
}

function put(board: BoardState, shapes: readonly DvgShape[], added: readonly DvgShape[]): void {
  board.commit({ shapes });
  board.choose(added.map(({ id }) => id));
  board.tool = 'select';
}

export async function readPicture(file: Blob) {
  const address = URL.createObjectURL(file);
  try {
    const image = new Image();
    image.src = address;
    await image.decode();
    const { naturalWidth: width, naturalHeight: height } = image;
    if (width === 0 || height === 0) return undefined;
    const href = KEPT.includes(file.type) ? await dataUrlOf(file) : redrawn(image);
    return { href, width, height };
  } catch {
    // Whatever it is, it is no picture for this browser.
    return undefined;
  } finally {
    URL.revokeObjectURL(address);
  }
}

export function redrawn(image: HTMLImageElement, scale = 1): string {
  const canvas = document.createElement('canvas');
  canvas.width = image.naturalWidth * scale;
  canvas.height = image.naturalHeight * scale;
  canvas.getContext('2d')?.drawImage(image, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/png');
}

const dataUrlOf = (file: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.addEventListener('load', () => resolve(String(reader.result)));
    reader.addEventListener('error', () => reject(reader.error ?? new Error('Unreadable file')));
    reader.readAsDataURL(file);
  });
