import type { HeardRunEvent } from '#lib/bridge/access/bridgeEvents.ts';

const SENTENCE =
  'The next part compares **both sources** with `notes/summary.md` and what was asked. ';

/** A run that thinks, searches, reads, edits and writes, over and over; `deltas` adds its live text. */
export function* longRun(deltas: boolean): Generator<HeardRunEvent> {
  const runId = 'run';
  const pieces = deltas ? 60 : 0;
  let at = Date.parse('2030-01-01T10:00:00Z');
  let count = 0;
  const event = (eventType: string, payload: Record<string, unknown>, text?: string) => ({
    eventId: String((count += 1)),
    eventType,
    payload,
    runId,
    agentId: runId,
    createdAt: new Date((at += 40)).toISOString(),
    category: 'action',
    level: 'L2',
    text: text ?? null,
  });
  for (let step = 0; ; step += 1) {
    const stepId = `${runId}-${step}`;
    const tool = ['read_file', 'web_search', 'edit', 'bash'][step % 5];
    if (tool === undefined) {
      const kind = step % 2 === 0 ? 'text' : 'reasoning';
      const segmentAt = at;
      let accumulatedLength = 0;
      for (let piece = 0; piece < pieces; piece += 1) {
        accumulatedLength += SENTENCE.length;
        const fragment = { agentId: runId, runId, stepId, kind, delta: SENTENCE, segment: 0 };
        const place = { accumulatedLength, segmentAt, at };
        yield event('channel.stream_delta', { ...fragment, ...place });
      }
      yield event('thought.emitted', { stepId, content: SENTENCE.repeat(4) });
      continue;
    }
    const title = `${tool}: what was found in part ${step}`;
    const toolArgs = { path: `src/part-${step}.ts`, command: title, query: title };
    const about = { stepId, toolName: tool, toolArgs, title, startedAt: at };
    yield event('step.update', { ...about, status: 'running' }, title);
    if (tool === 'web_search') {
      const pages = Array.from({ length: 8 }, (_, page) => ({
        url: `https://example.org/${step}/${page}`,
        title: `Page ${page} about part ${step}`,
      }));
      const search = { searchId: stepId, section: `Part ${step % 7}`, query: title };
      yield event('tool.web_search_results', { ...search, results: pages, total: 80 });
      for (const page of pages.slice(0, 3)) {
        yield event('tool.web_fetch_url', { ...page, searchId: stepId, status: 'completed' });
      }
    }
    const output = SENTENCE.repeat(3);
    yield event('tool.call_completed', { stepId, facts: { lines: 40 + step }, output });
    yield event('step.update', { ...about, status: 'done', completedAt: at }, title);
  }
}
