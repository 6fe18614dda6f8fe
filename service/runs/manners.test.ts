import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it, onTestFinished } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import type { FeedRow } from '#lib/runs/feedRow.ts';
import { testContext } from '#lib/runs/testContext.ts';
import { ThreadFeed } from '#lib/runs/threadFeed.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { MANNERS } from '../modelManners.ts';
import { startTestModel, type Answers } from '../testModel.ts';
import { personAt, signIn, startTestService, type Person } from '../testService.ts';

const data = mkdtempSync(join(tmpdir(), 'dovrane-manners-'));
let ada: Person;

beforeAll(async () => {
  await speak('en');
  const service = await startTestService({ data });
  ada = await signIn(service);
  await service.stop();
});
afterAll(() => rmSync(data, { recursive: true }));

/** What a good model says who is asked for a note. */
const answers: Answers = ({ tools }, index) => {
  if (!tools) return ['I can only talk.'];
  if (index > 0) return ['It is there.'];
  const write = { call: 'write', args: { path: 'note.md', text: 'Bread' } };
  return [{ think: 'A note.' }, 'I write it.', write];
};
const DONE = ['I write it.', 'note.md', 'It is there.'];
const FAILED = 'The agent couldn’t finish.';

/** What the person reads then. */
const READ: Record<keyof typeof MANNERS, string[]> = {
  refusesKey: [
    `${FAILED} The model server HOST does not accept the key. Start Dovrane again with a valid one.`,
  ],
  hasNoSuchModel: [
    `${FAILED} The model server HOST has no model “small”. Start Dovrane again with one that it has.`,
  ],
  hasNoCredit: [`${FAILED} The model server HOST reports an error: Your credit is used up`],
  refusesLongQuestions: DONE,
  refusesLongQuestionsWithoutNumber: DONE,
  cutsLongQuestions: DONE,
  refusesTools: ['I can only talk.'],
  refusesEffort: DONE,

  isBusy: DONE,
  isAlwaysBusy: ['The model is getting too many requests right now. Try again in a few minutes.'],
  isLoading: DONE,
  hasFault: [`${FAILED} The model server HOST reports an error: Out of memory`],

  saysNothing: ['The agent finished without giving an answer.'],
  onlyThinks: ['The agent finished without giving an answer.'],
  doesNotStream: DONE,
  thinksInTags: DONE,

  breaksOff: ['I write it.'],
  stalls: ['I write it.'],
  errsInTheMiddle: ['I write it.'],
  endsByLength: ['I write it.'],

  writesCalls: DONE,
  writesCallsInFences: DONE,
  writesCallsAsFences: DONE,
  writesCallsAsTags: DONE,
  sendsArgumentsAsRecords: DONE,

  slipsThreeTimesAtOnce: DONE,
  breaksArguments: DONE,
  callsUnknownTools: DONE,
  repeatsItself: ['The agent stopped before it answered: it made no progress. Ask again to go on.'],
};

it.each(Object.entries(READ))('tells the person of a model that %s', async (name, read) => {
  const manner = MANNERS[name as keyof typeof MANNERS];
  const model = await startTestModel(manner(answers));
  const options = { address: model.address, silence: 500 };
  const service = await startTestService({ data, model: options });
  onTestFinished(async () => {
    await service.stop();
    model.stop();
  });
  const { json } = personAt(service.address, ada.cookie, ada.accountId);

  const { id: threadId } = (await json('POST', '/v1/threads', {})) as { id: string };
  const asked = { threadId, objective: 'Write a note', locale: 'en' };
  const { id } = (await json('POST', '/v1/runs', asked)) as { id: string };
  const status = async () => ((await json('GET', `/v1/run/${id}`)) as { status: string }).status;
  await expect.poll(status).toMatch(/completed|failed/);

  const messages = (await json('GET', `/v1/thread/${threadId}/messages`)) as ThreadMessage[];
  const told = (await json('GET', `/v1/run/${id}/events?limit=500`)) as { events: RunEvent[] };
  const feed = new ThreadFeed({ ...testContext, threadId });
  feed.read({ messages: messages.toReversed(), events: told.events });
  const { host } = new URL(model.address);
  expect(feed.layOut().flatMap((row) => wordsOf(row).replace(host, 'HOST') || [])).toEqual(read);
});

function wordsOf(row: FeedRow): string {
  switch (row.kind) {
    case 'stream':
      return row.text.trim();
    case 'assistant':
    case 'info':
      return row.content;
    case 'fileop':
      return row.notRun ? '' : row.path;
    case 'runerror':
      return row.errors.map(({ text, detail = '' }) => `${text} ${detail}`.trim()).join(' ');
    default:
      return '';
  }
}
