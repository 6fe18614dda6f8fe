import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { startLibrary } from './loro.ts';

const { resolve } = createRequire(import.meta.url);

/** Before a program opens its first document. */
export function startTogether() {
  startLibrary(() => readFileSync(resolve('loro-crdt/web/loro_wasm_bg.wasm')));
}
