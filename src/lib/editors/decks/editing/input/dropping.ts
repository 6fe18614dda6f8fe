import type { Point } from '../canvas/turning.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { pointOn } from './pointing.ts';

/** Pictures, films and sounds that somebody drops into the room of the slide come onto it, where they were dropped. */
export function takeDropped(
  editor: PresentationEditor,
  room: HTMLElement,
  signal: AbortSignal,
): void {
  const hear = (event: DragEvent) => {
    if (!event.dataTransfer?.types.includes('Files')) return;
    // Otherwise the browser leaves the deck and shows the file.
    event.preventDefault();
    if (event.type !== 'drop' || editor.readOnly) return;
    const [x, y] = pointOn(editor.canvas, event);
    const scale = editor.view[3];
    void add(editor, [...event.dataTransfer.files], [x / scale, y / scale]);
  };
  room.addEventListener('dragover', hear, { signal });
  room.addEventListener('drop', hear, { signal });
}

async function add(editor: PresentationEditor, files: readonly File[], at: Point): Promise<void> {
  for (const file of files) {
    const [kind] = file.type.split('/');
    if (kind === 'video' || kind === 'audio') await editor.addMediaFile(file, kind, 0, 0, at);
    // Of any other file it is said that it is no picture.
    else await editor.addImageFile(file, 0, 0, at);
  }
}
