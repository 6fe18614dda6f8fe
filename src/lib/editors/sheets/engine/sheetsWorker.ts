import { buffersOf } from '@dovrane/engines/sheets/packedCells.ts';
import type { PackedWorkbook } from '@dovrane/engines/sheets/readWorkbook.ts';
import { calls, type Reply, type Request } from './calls.ts';

addEventListener('message', ({ data }: MessageEvent<Request>) => {
  const { id } = data;
  try {
    const answer = perform(data);
    reply({ id, answer }, buffersIn(answer));
  } catch (error) {
    reply({ id, error: error instanceof Error ? error.message : String(error) });
  }
});

function perform({ name, args }: Request): unknown {
  // The names and their arguments come from the same table.
  return (calls[name] as (...given: unknown[]) => unknown)(...args);
}

const reply = (message: Reply, handedOver: Transferable[] = []) =>
  postMessage(message, { transfer: handedOver });

/** Handed over, a million cells arrive at once; copied, they would take a while. */
function buffersIn(answer: unknown): Transferable[] {
  if (answer instanceof Uint8Array) {
    // A file that was not changed is a part of what came, and may be handed over too.
    return answer.buffer instanceof ArrayBuffer ? [answer.buffer] : [];
  }
  if (!isPacked(answer)) return [];
  return answer.sheets.flatMap(({ cells }) => buffersOf(cells));
}

const isPacked = (answer: unknown): answer is PackedWorkbook =>
  typeof answer === 'object' && answer !== null && 'sheets' in answer && 'texts' in answer;
