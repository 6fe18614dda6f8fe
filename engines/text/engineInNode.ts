import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { layoutEngineOver } from './layoutEngine.ts';
import { startShaping } from './shapingLibrary.ts';

const { resolve } = createRequire(import.meta.url);

/** The engine for programs; pages fetch it. */
export const openLayoutEngine = () => layoutEngineOver(shapingInNode());

/** For programs that want letters alone. */
export function shapingInNode() {
  const program = readFileSync(resolve('harfbuzzjs/dist/harfbuzz.wasm'));
  return startShaping(new WebAssembly.Module(program));
}
