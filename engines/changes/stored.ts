import { readCopy, writeCopy, type Form } from '../together/copy.ts';
import { openDocument, type SharedDocument } from '../together/document.ts';

/**
 * Stored changes have the form of copies. Their content begins with the SHA-256 of the file that they belong to,
 * the length of that file in 4 bytes, and the file itself where it lies within.
 */
const DIGEST = 32;
const HEAD = DIGEST + 4;

/** Give the source to changes that go where nobody else has it. */
export function storeChanges(
  document: Pick<SharedDocument, 'copy'>,
  digest: Uint8Array,
  source: Uint8Array = new Uint8Array(),
): Uint8Array<ArrayBuffer> {
  const copy = readCopy(document.copy());
  if (!copy || digest.length !== DIGEST) throw new Error('These are no changes to a file');
  const content = new Uint8Array(HEAD + source.length + copy.content.length);
  content.set(digest);
  new DataView(content.buffer).setUint32(DIGEST, source.length);
  content.set(source, HEAD);
  content.set(copy.content, HEAD + source.length);
  return writeCopy({ ...copy, content });
}

export interface StoredChanges {
  digest: Uint8Array;
  /** Nothing when the file lies elsewhere. */
  source: Uint8Array | undefined;
  /** For a document once the library is there; nothing when it cannot be read. */
  open: () => SharedDocument | undefined;
}

/** Needs no library. Nothing when the bytes hold too little. */
export function readStoredChanges(form: Form, bytes: Uint8Array): StoredChanges | undefined {
  const copy = readCopy(bytes);
  if (!copy || copy.content.length < HEAD) return undefined;
  const { content } = copy;
  const end = HEAD + new DataView(content.buffer).getUint32(DIGEST);
  if (end > content.length) return undefined;
  return {
    digest: content.subarray(0, DIGEST),
    source: end > HEAD ? content.subarray(HEAD, end) : undefined,
    open: () => openDocument(form, writeCopy({ ...copy, content: content.slice(end) })),
  };
}
