import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { layoutEngineOver } from './layoutEngine.ts';
import { startShaping } from './shapingLibrary.ts';

const { resolve } = createRequire(import.meta.url);

/** The engine for programs; pages fetch it. */
export function openLayoutEngine() {
  const program = readFileSync(resolve('harfbuzzjs/dist/harfbuzz.wasm'));
  return layoutEngineOver(startShaping(new WebAssembly.Module(program)));
}
