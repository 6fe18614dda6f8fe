import address from 'harfbuzzjs/dist/harfbuzz.wasm?url';
import { browserLetters } from './browserLetters.ts';
import { layoutEngineOver, type LayoutEngineClass } from './layoutEngine.ts';
import { Paginator } from './paginator.ts';
import { startShaping } from './shapingLibrary.ts';

export interface LayoutModule {
  LayoutEngine: LayoutEngineClass;
  Paginator: typeof Paginator;
}

let loading: Promise<LayoutModule> | undefined;

/** Fetched once for a page or a worker. After a failure, the next call tries again. */
export function loadLayoutEngine(): Promise<LayoutModule> {
  loading ??= load().catch((error: unknown) => {
    loading = undefined;
    throw error;
  });
  return loading;
}

async function load(): Promise<LayoutModule> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`The program that sets text answered ${answer.status}`);
  const program = await WebAssembly.compile(await answer.arrayBuffer());
  return { LayoutEngine: layoutEngineOver(startShaping(program), browserLetters()), Paginator };
}
