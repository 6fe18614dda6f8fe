import type { Box } from '@dovrane/engines/graphics/scene/shapes.ts';
import { pointerOf } from '../gestures/pointer.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import { insertPicture } from './insertPicture.ts';

const pictureIn = (data: DataTransfer | null) =>
  [...(data?.files ?? [])].find(({ type }) => type.startsWith('image/'));

/** Pictures that are dropped on a drawing, or pasted while it has the focus. */
export function arrivingPictures(board: BoardState, frame: () => Box, onrefused: () => void) {
  return (surface: HTMLElement) => {
    const insert = async (...given: Parameters<typeof insertPicture>) => {
      if (!(await insertPicture(...given))) onrefused();
    };
    const over = (event: DragEvent) => {
      if (event.dataTransfer?.types.includes('Files')) event.preventDefault();
    };
    const drop = (event: DragEvent) => {
      if (!event.dataTransfer?.types.includes('Files')) return;
      event.preventDefault();
      const file = pictureIn(event.dataTransfer);
      if (file) void insert(board, frame(), file, pointerOf(board, event, surface).at);
      else onrefused();
    };
    const paste = (event: ClipboardEvent) => {
      const file = pictureIn(event.clipboardData);
      if (!file || !surface.contains(document.activeElement)) return;
      event.preventDefault();
      void insert(board, frame(), file);
    };
    surface.addEventListener('dragover', over);
    surface.addEventListener('drop', drop);
    document.addEventListener('paste', paste);
    return () => {
      surface.removeEventListener('dragover', over);
      surface.removeEventListener('drop', drop);
      document.removeEventListener('paste', paste);
    };
  };
}
