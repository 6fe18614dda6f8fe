import { seedDocument, type SharedDocument } from '../together/document.ts';
import { LoroDoc } from '../together/loro.ts';
import { seedPeer } from '../together/peers.ts';
import { filledIn, orderOf, textOf } from './containers.ts';
import type { HeldFile, Stretch } from './heldFile.ts';

export type Source = Pick<HeldFile<unknown>, 'form' | 'digest' | 'rises' | 'read'>;

/** A document in which nothing is changed yet. It knows its file, so that it never joins with another's. */
export const beginChanges = ({ form, digest, rises }: Source): SharedDocument =>
  seedDocument(form, {
    content: digest,
    rises,
    write: (loro) => filledIn(loro).set('0', digest),
  });

/** Writes a stretch as the file has it. No history takes it back. */
export function fillStretch(document: SharedDocument, file: Source, stretch: Stretch): void {
  const loro = stretchAsRead(file, stretch);
  document.add(loro.export({ mode: 'update' }));
  loro.free();
}

/**
 * A stretch in a document of its own, under a name that belongs to the file and the stretch: everybody makes the same
 * operations.
 */
export function stretchAsRead(file: Source, { number, nodes }: Stretch): LoroDoc {
  const loro = new LoroDoc();
  loro.setPeerId(seedPeer(file.digest, file.rises, number));
  filledIn(loro).set(`${number}`, true);
  for (const id of nodes) {
    const { kids = [], text } = file.read(id) ?? {};
    const order = orderOf(loro, id);
    for (const kid of kids) order.push(kid);
    if (text) textOf(loro, id).insert(0, text);
  }
  loro.commit();
  return loro;
}
