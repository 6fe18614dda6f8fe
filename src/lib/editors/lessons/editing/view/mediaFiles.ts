import type { Node } from '@tiptap/pm/model';
import { Plugin } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import { idOf } from '../document/nodeIds.ts';
import { lessonSchema } from '../document/schema.ts';
import { placeOfBlock } from '../live/alignDoc.ts';

/** Stores a file beside the lesson. `error` is a sentence for the person. */
export type UploadImage = (file: File) => Promise<{ key: string } | { error: string }>;

const { nodes } = lessonSchema;

/** Each kind of file by the block that shows it. */
function blockFor(file: File, value: string): Node {
  const media = { mode: 'asset', value, alt: '' };
  const [kind = ''] = file.type.split('/');
  if (kind === 'image') return nodes.image.create({ props: { image: media } });
  return nodes.interactive.create({ blockType: kind, props: { [kind]: media } });
}

const mediaIn = (data: DataTransfer | null): File[] =>
  [...(data?.files ?? [])].filter(({ type }) => /^(image|video|audio)\//.test(type));

/** Pictures, films and sounds that are pasted or dropped become blocks. */
export function mediaFiles(upload: UploadImage, onFailure: (message: string) => void): Plugin {
  async function insert(view: EditorView, files: readonly File[], at: number): Promise<void> {
    const before = blockBefore(view.state.doc, at);
    const answers = await Promise.all(
      files.map(async (file) => ({ file, ...(await upload(file)) })),
    );
    for (const answer of answers) if ('error' in answer) onFailure(answer.error);
    const blocks = answers.flatMap((answer) =>
      'key' in answer ? [blockFor(answer.file, answer.key)] : [],
    );
    if (blocks.length === 0 || view.isDestroyed) return;
    const { tr, doc } = view.state;
    // Others may have written above it meanwhile.
    const now = before && placeOfBlock(doc, before);
    const end = now && now + (doc.nodeAt(now)?.nodeSize ?? 0);
    tr.insert(end || blockEndAt(doc, Math.min(at, doc.content.size)), blocks);
    view.dispatch(tr.scrollIntoView());
  }

  const take = (view: EditorView, data: DataTransfer | null, at: number, way: string): boolean => {
    const files = mediaIn(data);
    if (files.length === 0) return false;
    insert(view, files, at).catch((error: unknown) =>
      console.warn(`[lessons] media ${way} failed`, error),
    );
    return true;
  };

  return new Plugin({
    props: {
      handlePaste: (view, { clipboardData }) =>
        take(view, clipboardData, view.state.selection.from, 'paste'),
      handleDrop(view, event) {
        const at = view.posAtCoords({ left: event.clientX, top: event.clientY })?.pos;
        const isTaken = take(view, event.dataTransfer, at ?? view.state.selection.from, 'drop');
        if (isTaken) event.preventDefault();
        return isTaken;
      },
    },
  });
}

/** The id of the block behind which something comes that is put there. */
function blockBefore(doc: Node, at: number): string | undefined {
  const place = doc.resolve(Math.min(at, doc.content.size));
  const block = place.depth >= 2 ? place.node(2) : place.depth === 1 ? place.nodeBefore : null;
  return (block && idOf(block)) || undefined;
}

/** Behind the block that stands there. */
function blockEndAt(doc: Node, at: number): number {
  const place = doc.resolve(at);
  if (place.depth >= 2) return place.after(2);
  return place.depth === 1 ? at : doc.content.size - 1;
}
