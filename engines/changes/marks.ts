import { containerOf, findMarked, markItem } from '../together/cursors.ts';
import type { SharedDocument } from '../together/document.ts';
import type { LoroDoc } from '../together/loro.ts';
import { nodeOf, textOf } from './containers.ts';
import type { HeldFile } from './heldFile.ts';
import { stretchAsRead, type Source } from './stretches.ts';

export interface MarkedLetter {
  id: string;
  /** Where it stands in the held text, or stood. */
  at: number;
  gone: boolean;
}

/**
 * Texts that name a letter of a node wherever it goes. Where nobody has touched the file yet, they hold its place there:
 * "digest:node:place".
 */
export interface Marks {
  markLetter: (id: string, at: number) => string | undefined;
  /** Nothing when this file never had it. */
  findLetter: (mark: string) => MarkedLetter | undefined;
  stop: () => void;
}

export function marksIn(
  { loro }: SharedDocument,
  file: Source & Pick<HeldFile<unknown>, 'stretchOf'>,
  isFilled: (id: string) => boolean,
): Marks {
  /** The same letters as the shared document knows them. */
  const shared = new Map<string, string | undefined>();
  let last: { number: number; loro: LoroDoc } | undefined;

  /** Of a letter as the file has it. */
  function sharedMark(id: string, at: number): string | undefined {
    const stretch = file.stretchOf(id);
    if (!stretch) return undefined;
    if (last?.number !== stretch.number) {
      last?.loro.free();
      last = { number: stretch.number, loro: stretchAsRead(file, stretch) };
    }
    return markItem(textOf(last.loro, id), at);
  }
  const isInFile = (id: string, at: number) => at >= 0 && at < (file.read(id)?.text?.length ?? 0);

  function find(mark: string | undefined): MarkedLetter | undefined {
    const id = mark && nodeOf(containerOf(mark) ?? '');
    const letter = id && isFilled(id) ? findMarked(loro, mark) : undefined;
    return id && letter ? { id, ...letter } : undefined;
  }

  return {
    markLetter(id, at) {
      if (isFilled(id)) return markItem(textOf(loro, id), at);
      return isInFile(id, at) ? `${file.digest}:${id}:${at}` : undefined;
    },
    findLetter(mark) {
      const [digest, id = '', place] = mark.split(':');
      if (place === undefined) return find(mark);
      const at = Number(place);
      if (digest !== file.digest || !isInFile(id, at)) return undefined;
      if (!isFilled(id)) return { id, at, gone: false };
      if (!shared.has(mark)) shared.set(mark, sharedMark(id, at));
      return find(shared.get(mark));
    },
    stop() {
      last?.loro.free();
      last = undefined;
    },
  };
}
