import { evaluate, readCalculable } from '@dovrane/engines/sheets/formulas/evaluate.ts';
import { newResults } from './newResults.ts';
import type { EvaluationReply, EvaluationRequest } from './sheetEvaluator.ts';

addEventListener('message', ({ data: { id, bytes } }: MessageEvent<EvaluationRequest>) => {
  const reply = (answer: EvaluationReply) => postMessage(answer);
  const calculate = async () => {
    const read = readCalculable(bytes);
    return newResults(read.book, await evaluate(read));
  };
  calculate().then(
    (sheets) => reply({ id, sheets }),
    (error: unknown) =>
      reply({ id, error: error instanceof Error ? error.message : String(error) }),
  );
});
