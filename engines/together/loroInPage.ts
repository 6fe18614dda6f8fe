import address from 'loro-crdt/web/loro_wasm_bg.wasm?url';
import { loadLibrary } from './loro.ts';

/** Before a page or a worker opens its first document. After a failure, ask again. */
export const loadTogether = () => loadLibrary(fetchProgram);

async function fetchProgram(): Promise<WebAssembly.Module> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`The library of shared documents answered ${answer.status}`);
  // Compiled while it arrives, which browsers only do under the right type.
  return answer.headers.get('Content-Type') === 'application/wasm'
    ? WebAssembly.compileStreaming(answer)
    : WebAssembly.compile(await answer.arrayBuffer());
}
