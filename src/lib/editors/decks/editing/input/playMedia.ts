import { mediaBadgeRadius } from '@dovrane/engines/deck/draw/labels.ts';
import { boxOf, middleOf } from '@dovrane/engines/deck/draw/places.ts';
import { mediaBytes } from '@dovrane/engines/deck/edit/media.ts';
import type { Point } from '../canvas/turning.ts';
import type { PresentationEditor } from '../presentationEditor.ts';

/** A press on the badge of a film or a sound plays it; elsewhere it is taken like any other shape. */
export function playMedia(editor: PresentationEditor, [x, y]: Point): boolean {
  const { selection, view, core, options } = editor;
  const [{ shapes }, , , scale] = view;
  const shape = shapes[selection.shapeAt(x, y) ?? -1];
  const box = shape?.media && boxOf(shape, scale);
  if (!shape?.media || !box || !options.onMedia) return false;
  const [middleX, middleY] = middleOf(box);
  if (Math.hypot(x - middleX, y - middleY) > mediaBadgeRadius(box)) return false;
  const { file, kind } = shape.media;
  const bytes = mediaBytes(core, file);
  if (bytes.length > 0) {
    options.onMedia({ file, kind, bytes });
    return true;
  }
  if (!options.resolveMedia) return false;
  void playFrom(editor, { file, kind });
  return true;
}

async function playFrom(
  editor: PresentationEditor,
  media: { file: string; kind: 'audio' | 'video' },
): Promise<void> {
  const { options } = editor;
  const url = await options.resolveMedia?.(media.file);
  if (url && !editor.isDestroyed) options.onMedia?.({ ...media, bytes: new Uint8Array(), url });
}
