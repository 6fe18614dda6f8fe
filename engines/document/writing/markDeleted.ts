import { cutsFor, type Cut } from './cuts.ts';
import { rangeAt, type Characters } from './editText.ts';
import { asFormat, isBy, revisionOf, type Revision } from './revisionFormats.ts';
import { EDIT, type BlockPlace, type Writer } from './writer.ts';

/** What somebody proposed to add, and takes out again, just goes. */
export function markDeleted(
  writer: Writer,
  place: BlockPlace,
  range: Characters,
  revision: Revision,
): boolean {
  const { changes } = writer;
  const target = rangeAt(writer, place, range);
  const cuts = target ? cutsFor(target.paragraph.reading, target.held.segments, target) : [];
  if (!target || !cuts.length) return false;
  const isOwn = ({ segment }: Cut) => isBy(revisionOf(segment, 'ins'), revision.author);
  changes.edit(EDIT, target.nodes, () => {
    for (const cut of cuts) {
      if (isOwn(cut) || revisionOf(cut.segment, 'del')) continue;
      changes.format(cut.node, { start: cut.from, end: cut.to }, 'del', asFormat(revision));
    }
    for (const { node, from, to } of cuts.filter(isOwn).toReversed()) {
      changes.text(node).delete(from, to - from);
    }
  });
  return true;
}
