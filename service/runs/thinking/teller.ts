import { jsonIn } from '#lib/core/jsonIn.ts';
import type { Coming } from '../../model/answer.ts';
import type { Thinking } from '../runs.ts';
import { beginStep, nextStep } from '../steps.ts';
import type { Hands, Work } from '../work.ts';
import { finishWriting, writeFrom, writeOn } from '../writing.ts';
import { offeredTool } from './offeredTools.ts';

/** Everything that comes in such a time is written together. */
const WRITE_MS = 30;

/**
 * Tells an answer as it comes: its first piece at once. `from` is where it goes on in a text that was
 * cut; words that the person has read already are not told again.
 */
export function openTeller(change: Hands['change'], from: number | undefined) {
  let coming: Coming[] = [];
  let timer: NodeJS.Timeout | undefined;
  let lastAt = Number.NEGATIVE_INFINITY;
  let failure: { error: unknown } | undefined;
  /** The first words of a text that goes on. */
  let again = from === undefined ? undefined : { from, words: '' };

  const tellOne = (work: Work, thinking: Thinking, one: Coming) => {
    const written = work.run.writing?.text.length ?? 0;
    if (one.kind === 'call') {
      announce(work, thinking, one);
    } else if (!again) write(work, thinking, one.kind, one.words);
    else if (one.kind === 'text') {
      again.words += one.words;
      if (again.from + again.words.length <= written) return;
      writeFrom(work, again.from, again.words);
      again = undefined;
    }
    // New thoughts in the middle of a text would tear it apart.
  };

  const tellAll = () => {
    clearTimeout(timer);
    timer = undefined;
    lastAt = performance.now();
    const all = coming;
    coming = [];
    try {
      change((work) => {
        const { thinking } = work.run;
        if (thinking) for (const one of all) tellOne(work, thinking, one);
      });
    } catch (error) {
      // Whoever waits for the answer hears of it.
      failure ??= { error };
    }
  };

  return {
    tell(one: Coming) {
      const last = coming.at(-1);
      if (last?.kind === 'call' && one.kind === 'call' && last.place === one.place) coming.pop();
      if (last && last.kind !== 'call' && last.kind === one.kind) last.words += one.words;
      else coming.push({ ...one });
      const due = lastAt + WRITE_MS - performance.now();
      if (due <= 0) tellAll();
      else timer ??= setTimeout(tellAll, due);
    },
    end() {
      tellAll();
      // What is left of a text may be shorter than the word that stood there.
      if (again?.words) change((work) => again && writeFrom(work, again.from, again.words));
      if (failure) throw failure.error;
    },
  };
}

function write(work: Work, thinking: Thinking, kind: 'reasoning' | 'text', words: string): void {
  const { writing } = work.run;
  if (writing?.kind === 'text' && kind === 'reasoning') thinking.said += writing.text;
  writeOn(work, kind, words);
}

/** A path or a title that stands first, once more is to come after it. */
const NAMED = /^\s*\{\s*"(path|title)"\s*:\s*("(?:[^"\\]|\\.)*")\s*,/;

/** What is being written is told of as soon as its name is known. */
function announce(
  work: Work,
  thinking: Thinking,
  { place, name, json }: Extract<Coming, { kind: 'call' }>,
): void {
  const { run, log, service } = work;
  const stepId = callStepId(run.id, thinking, place);
  const [, member = '', written = ''] = NAMED.exec(json) ?? [];
  if (!member || thinking.announced.some((one) => one.stepId === stepId)) return;
  if (!offeredTool(service, run, name)) return;
  if (run.writing) {
    if (run.writing.kind === 'text') thinking.said += run.writing.text;
    finishWriting(work);
    nextStep(run);
  }
  const since = beginStep(work);
  run.stepSince = null;
  thinking.announced.push({ stepId, toolName: name, since });
  const toolArgs = { [member]: jsonIn(written) };
  const about = { stepId, toolName: name, toolArgs, startedAt: since };
  log.event(run, 'step.update', { ...about, status: 'running' }, name);
}

/** Each call of an answer is a step; its id is known before the answer is complete. */
export function callStepId(runId: string, { asked }: Thinking, place: number): string {
  return `${runId}-${asked}.${place + 1}`;
}
