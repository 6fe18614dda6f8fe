import { readCopy } from '../../../together/copy.ts';
import { exportPieces } from '../../../together/pieces.ts';
import type { SharedDocument } from '../../../together/document.ts';
import { versionHolds, type Version } from '../../../together/version.ts';

/** All that came since as one update; empty when nothing did. */
export const updatesSince = ({ loro }: SharedDocument, version: Uint8Array): Uint8Array =>
  exportPieces(loro, version, Infinity)[0] ?? new Uint8Array();

/** Several pieces as one: each stands behind its length in four bytes. */
export function joinPieces(pieces: readonly Uint8Array[]): Uint8Array<ArrayBuffer> {
  const joined = new Uint8Array(pieces.reduce((sum, { length }) => sum + 4 + length, 0));
  let at = 0;
  for (const piece of pieces) {
    new DataView(joined.buffer).setUint32(at, piece.length);
    joined.set(piece, at + 4);
    at += 4 + piece.length;
  }
  return joined;
}

export function cutPieces(joined: Uint8Array): Uint8Array[] {
  const pieces: Uint8Array[] = [];
  const view = new DataView(joined.buffer, joined.byteOffset, joined.length);
  for (let at = 0; at + 4 <= joined.length;) {
    const end = at + 4 + view.getUint32(at);
    pieces.push(joined.subarray(at + 4, end));
    at = end;
  }
  return pieces;
}

// What a room's copies say of themselves. They can be asked without an open deck.

/** Whether a copy has all that this version knows. */
export const copyHolds = (copy: Uint8Array, version: Uint8Array): boolean => {
  const known = copyVersion(copy);
  return known !== null && versionHolds(known, version);
};

/** Whether it comes without its past, for those who only read and comment. */
export const copyIsLight = (copy: Uint8Array): boolean => readCopy(copy)?.light ?? false;

export const copyVersion = (copy: Uint8Array): Version | null => readCopy(copy)?.version ?? null;
