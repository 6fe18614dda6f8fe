import type { Run, Thinking } from '../runs.ts';
import { nextStep } from '../steps.ts';
import type { Work } from '../work.ts';
import { finishWriting } from '../writing.ts';
import { addTurn } from './turns.ts';

/** What the person has read of the answer under way. */
export function toldText({ writing }: Run, { said }: Thinking): string {
  return said + (writing?.kind === 'text' ? writing.text : '');
}

/** Ends an answer that the model did not end: what it has told stays, as its own words. */
export function endCutAnswer(work: Work, thinking: Thinking): void {
  const { run, log, service } = work;
  const content = toldText(run, thinking);
  if (content !== '') addTurn(service, run.id, { role: 'assistant', content });
  for (const { stepId, toolName } of thinking.announced) {
    log.event(run, 'step.update', { stepId, toolName, status: 'not_run' }, toolName);
  }
  Object.assign(thinking, { said: '', continued: false, announced: [] });
  if (run.writing === null) return;
  finishWriting(work);
  nextStep(run);
}

/** Where the last word begins: it may be half a word, and the model writes it again. */
export function lastWordIn(text: string): number {
  return text.length - (/\S{1,40}\s*$/.exec(text)?.[0].length ?? 0);
}
