import type { PresentationEditor } from '../presentationEditor.ts';

/** Pictures, films and sounds that somebody drops into the room of the slide come onto it. */
export function takeDropped(
  editor: PresentationEditor,
  room: HTMLElement,
  signal: AbortSignal,
): void {
  const hear = (event: DragEvent) => {
    if (!event.dataTransfer?.types.includes('Files')) return;
    // Otherwise the browser leaves the deck and shows the file.
    event.preventDefault();
    if (event.type === 'drop' && !editor.readOnly) void add(editor, [...event.dataTransfer.files]);
  };
  room.addEventListener('dragover', hear, { signal });
  room.addEventListener('drop', hear, { signal });
}

async function add(editor: PresentationEditor, files: readonly File[]): Promise<void> {
  for (const file of files) {
    const [kind] = file.type.split('/');
    if (kind === 'video' || kind === 'audio') await editor.addMediaFile(file, kind);
    // Of any other file it is said that it is no picture.
    else await editor.addImageFile(file);
  }
}
