import type { Fragment } from '#lib/bridge/runs/runFrames.ts';
import type { Text } from '../area/scenario.ts';
import { addMessage } from '../threads/messages.ts';
import type { Work } from './work.ts';
import { keepWords } from './helpers.ts';
import { isHelper, type Run } from './runs.ts';
import { beginStep, nextStep, PACE, stepIdOf, tellStep } from './steps.ts';
import { textOf } from './texts.ts';

/** The least that is written at a time; it goes on to the end of the word. */
const PIECE = 10;
/** Each step writes one text. */
const SEGMENT = 0;

/** What becomes of a text: words on the way, the run's answer, or nothing that lasts. */
export type Lasting = 'prose' | 'answer' | 'takenBack';

/** Writes the next few words of a text; after the last ones the step is done. */
export function write(
  work: Work,
  kind: Fragment['kind'],
  words: Text,
  lastingOf: () => Lasting = () => 'prose',
): number {
  const { run, log, service } = work;
  if (run.writing === null) {
    run.stepSince = service.clock.now();
    run.writing = { kind, text: textOf(service, run, words), written: 0 };
    if (kind === 'reasoning') {
      tellStep(work, 'running', { titleKind: 'thinking' });
      return PACE.write;
    }
  }
  const { writing } = run;
  if (writing.written < writing.text.length) {
    const { written } = writing;
    const end = writing.text.indexOf(' ', written + PIECE);
    writing.written = end === -1 ? writing.text.length : end;
    log.fragment(run, fragmentOf(run, written, service.clock.now()));
    return PACE.write;
  }
  const lasting = lastingOf();
  finishWriting(work, lasting);
  nextStep(run);
  // An agent that has answered is done: pages hear of both at once, and read their lists once.
  return lasting === 'answer' ? 0 : PACE.between;
}

/** Writes on as a model does: the first words begin a step, and others of another kind the next one. */
export function writeOn(work: Work, kind: Fragment['kind'], words: string): void {
  const { run } = work;
  if (run.writing && run.writing.kind !== kind) {
    finishWriting(work);
    nextStep(run);
  }
  if (run.writing === null) {
    beginStep(work);
    run.writing = { kind, text: '', written: 0 };
    if (kind === 'reasoning') tellStep(work, 'running', { titleKind: 'thinking' });
  }
  writeFrom(work, run.writing.written, words);
}

/** Writes words from a place of the text on, in the place of those that stand there. */
export function writeFrom({ run, log, service }: Work, from: number, words: string): void {
  if (run.writing === null) return;
  const text = run.writing.text.slice(0, from) + words;
  run.writing = { ...run.writing, text, written: text.length };
  log.fragment(run, fragmentOf(run, from, service.clock.now()));
}

/** Keeps what was written, also when it was broken off: the history holds what the stream told. */
export function finishWriting(work: Work, lasting: Lasting = 'prose'): void {
  const { run, log, service } = work;
  if (run.writing === null) return;
  const { kind, text, written } = run.writing;
  const content = text.slice(0, written);
  const stepId = stepIdOf(run);
  run.writing = null;
  if (kind === 'reasoning') {
    log.event(run, 'thought.emitted', { stepId, content });
    tellStep(work, 'done', { titleKind: 'thinking' });
  } else if (lasting === 'takenBack') {
    log.event(run, 'planner.final_sent_back', { stepId, segment: SEGMENT, keep: 0 });
  } else if (content !== '' && isHelper(run)) {
    keepWords(work, run, content, stepId, lasting);
  } else if (content !== '') {
    const prose = lasting === 'prose' && { proseStepId: stepId, proseSegment: SEGMENT };
    addMessage(service, run.accountId, run.threadId, {
      role: 'assistant',
      content,
      runId: run.id,
      metadata: { ...prose, nodeIds: [stepId], startedAt: run.stepSince },
    });
  }
}

/** What is being written, from its beginning on; nothing between two texts. */
export function openText(run: Run, at: number): Fragment | undefined {
  return run.writing && run.writing.written > 0 ? fragmentOf(run, 0, at) : undefined;
}

function fragmentOf(run: Run, from: number, at: number): Fragment {
  const { kind, text, written } = run.writing ?? { kind: 'text', text: '', written: 0 };
  return {
    agentId: run.id,
    runId: run.id,
    stepId: stepIdOf(run),
    kind,
    delta: text.slice(from, written),
    accumulatedLength: written,
    segment: SEGMENT,
    segmentAt: run.stepSince ?? at,
    at,
  };
}
