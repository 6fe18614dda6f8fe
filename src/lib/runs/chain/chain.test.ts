/*
 * Checks the chain of a run as a reader would see it, with phases and rows turned into lines of
 * text. One group plays scenarios on a test service that is started once for the group, and
 * compares what history and live events tell. The other tests build small events by hand, or call
 * the helpers for phases, verbs, icons and file paths directly. The English texts are loaded
 * first, since the expected lines are written in them.
 */
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { signIn, startTestService, type Person } from '../../../../service/testService.ts';
import { toolLabel } from '../sentences/toolWords.ts';
import { runChainView } from './chainRows.ts';
import { NO_LIVE_ROWS, withLiveEvent, type LiveRows } from './liveRows.ts';
import { runChainPhaseOf } from './phases.ts';
import { rowLook } from './rowLook.ts';
import { splitAroundPath } from './splitAroundPath.ts';
import { runChainToolIcon, runChainToolVerb } from './toolClass.ts';

await speak('en');
const t: Translate = (key, ...params) => textIn('en', key, ...params);
const wording = { t, locale: 'en', zone: 'UTC', toolLabel: (name: string) => toolLabel(name, t) };

/** The chain as lines, the phases among them. */
function told(events: readonly RunEvent[], live: LiveRows = NO_LIVE_ROWS, partial = false) {
  const { stretches, stoppedBy } = runChainView('run', events, live, partial);
  return stretches.flatMap(({ phase, rows }) => [
    `# ${phase}`,
    ...rows.map((row) => rowLook(row, wording, stoppedBy).text),
  ]);
}

/**
 * Feeds in the events one by one, as they would arrive live while 'run' is being watched.
 */
const heard = (events: readonly RunEvent[]) =>
  events.reduce((live, event) => withLiveEvent(live, 'run', event), NO_LIVE_ROWS);

describe('the runs of the service', () => {
  let service: Awaited<ReturnType<typeof startTestService>>;
  let ada: Person;
  beforeAll(async () => {
    service = await startTestService();
    ada = await signIn(service);
  });
  afterAll(() => service.stop());

  async function play(scenario: string): Promise<RunEvent[]> {
    const { id: threadId } = (await ada.json('POST', '/v1/threads', {})) as { id: string };
    const asked = { threadId, objective: `/play ${scenario} tides`, locale: 'en' };
    const { id } = (await ada.json('POST', '/v1/runs', asked)) as { id: string };
    // Reading the stream to its end waits for the run; otherwise the history fetched below could
    // still lack steps.
    await (await ada.send('GET', `/v1/run/${id}/stream`)).text();
    const path = `/v1/run/${id}/events?limit=500`;
    const { events } = (await ada.json('GET', path)) as { events: RunEvent[] };
    // The service gives the run an id of its own, while told and heard look for 'run'. Under the
    // real id, the live events would be ignored.
    return events.map((event) => ({ ...event, runId: 'run' }));
  }

  it('are told as a chain of phases, each step once', async () => {
    expect(told(await play('webPage'))).toEqual([
      '# lifecycle',
      'Started',
      '# action',
      expect.stringMatching(/^Thought · A page that people open on their phones.{60,}…$/),
      'Write file · tides.html',
      'Edit file · tides.html',
      'Run command',
      '# lifecycle',
      'Finished',
    ]);
  });

  it.each(['research', 'planning', 'toolCards', 'trouble', 'stop-parent', 'fail-killed'])(
    'read the same live and from their history: %s',
    async (scenario) => {
      const events = await play(scenario);
      const chain = told(events);
      // An empty line or a raw 'runChain.' key means that a text is missing. Comparing two chains
      // would not show it, as both could have the same gap.
      expect(chain.filter((line) => line === '' || line.includes('runChain.'))).toEqual([]);
      // With 10 events, the history is cut at 0, 5 and 10 while the live side holds all 10, so the
      // overlap must not tell a step twice.
      for (const read of [0, Math.floor(events.length / 2), events.length]) {
        expect(told(events.slice(0, read), heard(events))).toEqual(chain);
      }
    },
  );
});

it('adds nothing live to a part of the history, nor from another run', () => {
  const [first, second] = ['run.started', 'stuck'].map((eventType, at) => ({
    eventId: `${at}`,
    eventType,
    runId: 'run',
  }));
  if (!first || !second) throw new Error('There are two events');
  // The last argument says that the history is only a part, so the live event stays out: told
  // right after 'Started', it would hide the gap between them.
  expect(told([first], heard([second]), true)).toEqual(['# lifecycle', 'Started']);
  expect(heard([{ ...second, runId: 'other' }])).toBe(NO_LIVE_ROWS);
  // Three events leave one row: the repeated one adds nothing, and neither does a stream delta.
  expect(heard([first, first, { ...second, eventType: 'channel.stream_delta' }]).rows).toHaveLength(
    1,
  );
});

it('sets steps in under those that called them, three deep at most', () => {
  const step = (stepId: string, parentStepId?: string) => ({
    eventId: stepId,
    eventType: 'step.update',
    payload: { stepId, parentStepId },
  });
  // Each step from b to e is called by the one before it, so e would stand at 4 but stays at 3.
  // The parent of x is not among the events, and x is still set in by 1.
  const steps = [step('a'), step('b', 'a'), step('c', 'b'), step('d', 'c'), step('e', 'd')];
  const { stretches } = runChainView('run', [...steps, step('x', 'gone')], NO_LIVE_ROWS, false);
  expect(stretches[0]?.rows.map(({ indent }) => indent)).toEqual([0, 1, 2, 3, 3, 1]);
});

it.each([
  ['clarification.asked', 'understanding'],
  ['channel.plan_preview', 'plan'],
  ['replan.triggered', 'plan'],
  ['effect.delivered', 'delivery'],
  ['stop.completed', 'lifecycle'],
  ['tool.call_completed', 'action'],
  ['', 'action'],
])('counts %o as %s', (eventType, phase) => {
  expect(runChainPhaseOf({ eventType })).toBe(phase);
});

it.each([
  ['read_file', '', null],
  ['read_file', 'view the file', 'Read file'],
  ['patch_file', '', 'Edit file'],
  ['bash', 'compact the pictures', 'Run command'],
  [undefined, 'Searchweb for tides', 'Search the web'],
])('tells what %s does by the words of “%s”', (tool, text, verb) => {
  // Tool name and words work together: read_file gets no verb without words, patch_file does, and
  // without a tool the words decide alone.
  expect(runChainToolVerb(tool, text, t)).toBe(verb);
});

it('gives more tools an icon than a verb', () => {
  expect(runChainToolVerb('puppeteer', '', t)).toBeNull();
  expect(runChainToolIcon('puppeteer', '')).toBe(runChainToolIcon('browser', ''));
  expect(runChainToolIcon('bash', 'compacting memory')).toBe(runChainToolIcon('compact', ''));
});

it.each([
  ['edited docs/guide/intro.md:12-40 ok', 'docs/guide/intro.md', 'docs/guide/intro.md:12-40'],
  [
    'edited docs/guide/intro.md:12-EOF ok',
    '/work/docs/guide/intro.md',
    'docs/guide/intro.md:12-EOF',
  ],
  ['wrote …/intro.md: done', 'docs/intro.md', '…/intro.md'],
  ['nothing', 'docs/', null],
])('finds the file in “%s”', (text, path, found) => {
  const parts = splitAroundPath(text, { path });
  expect(parts?.path ?? null).toBe(found);
  // Joined again, the three parts must give the whole text, so nothing is lost or doubled around
  // the path.
  if (parts) expect(parts.before + parts.path + parts.after).toBe(text);
});
