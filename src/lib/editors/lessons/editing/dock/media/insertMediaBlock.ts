import type { Node } from '@tiptap/pm/model';
import type { EditorView } from '@tiptap/pm/view';
import { insertBlockAfter } from '../../blocks/changeBlocks.ts';
import { lessonSchema } from '../../document/schema.ts';

const { nodes } = lessonSchema;

/** What a block shows: a file of the lesson, or the address of a film site. */
export interface ChosenMedia {
  mode: 'asset' | 'url';
  value: string;
  alt: string;
  credit?: string | undefined;
}

/** A picture, a film or a sound as a block of its own. */
export function mediaBlock(media: ChosenMedia, kind: string): Node {
  const { credit, ...own } = media;
  const props = { [kind]: { ...own, ...(credit && { credit }) } };
  if (kind === 'image') return nodes.image.create({ props });
  const variant = kind === 'video' ? 'inline' : 'minimal';
  return nodes.interactive.create({ blockType: kind, variant, props });
}

/** Puts it behind the block for which somebody chose it, and goes on there. Nothing happens where none is waited for. */
export function insertMediaBlock(
  view: EditorView | undefined,
  place: number | undefined,
  media: ChosenMedia,
  kind: string,
): void {
  if (!view || place === undefined) return;
  insertBlockAfter(place, mediaBlock(media, kind))(view.state, view.dispatch);
  view.focus();
}
