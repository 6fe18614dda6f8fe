import type { SharedDocument } from '../document.ts';

/** Pieces of each go to all others as soon as `pass` is called. */
export function link(...documents: SharedDocument[]) {
  const waiting: (() => void)[] = [];
  for (const from of documents) {
    from.onPiece((piece) => {
      for (const to of documents) if (to !== from) waiting.push(() => void to.take(piece));
    });
  }
  return () => waiting.splice(0).forEach((deliver) => deliver());
}
