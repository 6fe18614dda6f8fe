import type { Box, ImageShape, Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import { newId } from '../commands/newIds.ts';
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

/** In the middle of the active board beneath everything else, or where it was dropped, on top. */
export async function insertPicture(
  board: BoardState,
  frame: Box,
  file: Blob,
  at?: Point,
): Promise<boolean> {
  const picture = await readPicture(file);
  if (!picture) return false;
  const { href, width, height } = picture;
  const { boards, activeBoard } = board;
  const home = boards.find(({ id }) => id === activeBoard) ?? boards[0] ?? frame;
  const w = Math.min(SHARE * home.w, width);
  const h = (w * height) / width;
  const centre = at ?? { x: home.x + home.w / 2, y: home.y + home.h / 2 };
  const shape: ImageShape = {
    id: newId(),
    kind: 'image',
    href,
    x: centre.x - w / 2,
    y: centre.y - h / 2,
    w,
    h,
    stroke: 'none',
    strokeWidth: 0,
    fill: 'none',
  };
  board.commit({ shapes: at ? [...board.shapes, shape] : [shape, ...board.shapes] });
  board.choose([shape.id]);
  board.tool = 'select';
  return true;
}

async function readPicture(file: Blob) {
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

function redrawn(image: HTMLImageElement): string {
  const canvas = document.createElement('canvas');
  canvas.width = image.naturalWidth;
  canvas.height = image.naturalHeight;
  canvas.getContext('2d')?.drawImage(image, 0, 0);
  return canvas.toDataURL('image/png');
}

const dataUrlOf = (file: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.addEventListener('load', () => resolve(String(reader.result)));
    reader.addEventListener('error', () => reject(reader.error ?? new Error('Unreadable file')));
    reader.readAsDataURL(file);
  });
