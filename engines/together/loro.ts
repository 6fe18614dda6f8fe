import * as imported from 'loro-crdt/web';

/**
 * The library of shared documents. Two copies of it in one process hang for ever, and a module can well be there
 * twice: under a second address, or in a test that begins anew. So the first one is everybody's.
 */
declare global {
  var dovraneSharedDocuments: { library: typeof imported; loading?: Promise<void> } | undefined;
}

const held = (globalThis.dovraneSharedDocuments ??= { library: imported });

/**
 * Makes the library work, with its program from `bring`. All who ask share one attempt; after a failed one, the
 * next who asks begins another.
 */
export function loadLibrary(bring: () => Promise<WebAssembly.Module>): Promise<void> {
  held.loading ??= attempt(bring);
  return held.loading;
}

async function attempt(bring: () => Promise<WebAssembly.Module>) {
  try {
    held.library.initSync({ module: await bring() });
  } catch (error) {
    delete held.loading;
    throw error;
  }
}

/** The same at once, where the program lies on this machine. */
export function startLibrary(program: () => Uint8Array<ArrayBuffer>) {
  if (held.loading) return;
  held.library.initSync({ module: program() });
  held.loading = Promise.resolve();
}

export const {
  Cursor,
  LoroDoc,
  LoroList,
  LoroMap,
  LoroMovableList,
  LoroText,
  LoroTree,
  UndoManager,
  VersionVector,
  decodeImportBlobMeta,
} = held.library;

export type Cursor = imported.Cursor;
export type LoroDoc = imported.LoroDoc;
export type LoroList = imported.LoroList;
export type LoroMap = imported.LoroMap;
export type LoroMovableList = imported.LoroMovableList;
export type LoroText = imported.LoroText;
export type LoroTree = imported.LoroTree;
export type LoroTreeNode = imported.LoroTreeNode;
export type UndoManager = imported.UndoManager;
export type VersionVector = imported.VersionVector;
export type { Delta, Frontiers, LoroEvent, TreeID, Value } from 'loro-crdt/web';
