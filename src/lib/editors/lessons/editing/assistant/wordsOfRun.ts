import * as v from 'valibot';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { runtimeKindOf } from '#lib/bridge/runEvents/visibleText.ts';
import { fragmentSchema, type Fragment } from '#lib/bridge/runs/runFrames.ts';

interface Listening {
  /** Ends it; the run itself goes on. */
  signal: AbortSignal;
  /** Said when the agent waits for an answer, which can only be given in the conversation. */
  asks: string;
}

/** What an agent writes in a run, as it comes. What nobody heard in time comes at the end. */
export async function* wordsOfRun(
  run: { threadId: string; runId: string },
  { signal, asks }: Listening,
): AsyncGenerator<string> {
  const bridge = getBridge();
  const heard: string[] = [];
  let end: string | undefined;
  let wake = () => {};
  const tell = (piece: string) => {
    heard.push(piece);
    wake();
  };
  const finish = (status: string) => {
    end ??= status;
    wake();
  };
  const texts = new WrittenTexts();
  const leave = [
    bridge.on('agent:event', ({ runId, event: { eventType, payload } }) => {
      if (runId !== run.runId || eventType !== 'channel.stream_delta') return;
      const { success, output } = v.safeParse(fragmentSchema, payload);
      const piece = success && output.kind === 'text' ? texts.take(output) : '';
      if (piece) tell(piece);
    }),
    bridge.on('agent:interrupt', ({ runId }) => {
      if (runId === run.runId) tell(`${texts.all && '\n\n'}${asks}`);
    }),
    bridge.on('agent:done', ({ runId, outcome }) => {
      if (runId === run.runId) finish(outcome.status);
    }),
  ];
  const stop = () => finish('left');
  signal.addEventListener('abort', stop);
  try {
    await bridge.invoke('agent:attach', { runId: run.runId });
    for (;;) {
      const piece = heard.shift();
      if (piece !== undefined) yield piece;
      else if (end !== undefined) break;
      else await new Promise<void>((resolve) => (wake = resolve));
    }
    if (end === 'left') return;
    const missed = texts.missedOf(await storedWords(run));
    if (missed) yield missed;
    if (end === 'failed') throw new Error('The run has failed');
  } finally {
    signal.removeEventListener('abort', stop);
    for (const one of leave) one();
  }
}

/** Puts together the pieces of several texts that follow each other. */
class WrittenTexts {
  all = '';
  readonly #lengths = new Map<string, number>();

  /** What is new in a piece; nothing when something is missing before it. */
  take({ stepId, segment, delta, accumulatedLength }: Fragment): string {
    const key = `${stepId}/${segment}`;
    const known = this.#lengths.get(key) ?? 0;
    const from = accumulatedLength - delta.length;
    if (accumulatedLength <= known || from > known) return '';
    this.#lengths.set(key, accumulatedLength);
    const piece = `${known === 0 && this.all ? '\n\n' : ''}${delta.slice(known - from)}`;
    this.all += piece;
    return piece;
  }

  missedOf(whole: string): string {
    return whole.startsWith(this.all) ? whole.slice(this.all.length) : '';
  }
}

async function storedWords({ threadId, runId }: { threadId: string; runId: string }) {
  const { rows } = await getBridge().invoke('thread:messages', { threadId, limit: 50 });
  return rows
    .filter((one) => one.runId === runId && one.role === 'assistant' && !runtimeKindOf(one))
    .flatMap(({ content }) => content || [])
    .toReversed()
    .join('\n\n');
}
