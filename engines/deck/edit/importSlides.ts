import { writeElement } from '../../office/writeXml.ts';
import { UnreadableFile } from '../../office/unreadableFile.ts';
import { R } from '../../office/names.ts';
import { readReference, referenceTo } from '../read/references.ts';
import { notesOf, ROOT } from './held/heldDeck.ts';
import { holdPart } from './held/heldParts.ts';
import { shapesIn, treeOf } from './held/slideTrees.ts';
import { OpenDeck } from './openDeck.ts';
import { globalReferences } from './now/globalReferences.ts';
import { bringComments, commentsNow } from './review/comments.ts';
import { EDIT, type DeckWriter } from './writer.ts';
import { putSlide } from './slides/editSlides.ts';
import { ensureLayout, layoutPart } from './now/layouts.ts';

/** Brings the slides of another deck, with the design that is here. Answers the key of the first one. */
export function importSlides(writer: DeckWriter, bytes: Uint8Array, behind: string): string {
  const from = openOther(bytes);
  if (!from) return '';
  const { changes, deck } = writer;
  const packages = {
    from: from.deck.package,
    here: deck.package,
    known: new Map<string, string>(),
  };
  let last = behind;
  let first = '';
  const comments = Map.groupBy(commentsNow(from), ({ slide }) => slide);
  changes.edit(EDIT, [ROOT], () => {
    for (const [order, { key, part }] of from.now.slides().entries()) {
      const root = from.now.root(key);
      if (!root) continue;
      const whole = globalReferences(root, from.deck, part);
      for (const one of whole.all()) {
        for (const { local, namespace, value } of one.attributes) {
          const target = namespace === R ? readReference(value) : undefined;
          if (!target || target.external) continue;
          // Slides get other names here: links between them are left behind.
          const isLink = target.type === 'slide';
          const own = isLink ? '' : holdPart(changes, packages, target.target);
          one.set(local, isLink ? '' : referenceTo({ ...target, target: own }), R);
        }
      }
      const type = from.deck.package.xml(from.now.layoutOf(key) ?? '')?.get('type') ?? 'obj';
      const layout = layoutPart(deck, `std-${type}`) ?? layoutPart(deck, 'std-obj');
      ensureLayout(deck, layout);
      const tree = treeOf(whole);
      const shapes = shapesIn(tree).map((shape) => writeElement(shape));
      for (const shape of shapesIn(tree)) tree?.remove(shape);
      last = putSlide(writer, last, { layout, xml: writeElement(whole), shapes });
      first ||= last;
      const notes = from.now.notes(key);
      if (notes) changes.text(notesOf(last)).insert(0, notes);
      bringComments(writer, comments.get(order) ?? [], last);
    }
  });
  from.free();
  return first;
}

function openOther(bytes: Uint8Array) {
  try {
    return new OpenDeck(bytes);
  } catch (error) {
    if (error instanceof UnreadableFile) return undefined;
    throw error;
  }
}
