import { fillTemplate } from '@dovrane/ui/languages/template.ts';
import { SUPPORTED_LOCALES } from '@dovrane/ui/languages/locale.ts';
import { randomUUID } from 'node:crypto';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { uploadPlace } from '#lib/bridge/wire/uploadPlace.ts';
import { makeArtifact, writeArtifactFiles } from '../artifacts/artifacts.ts';
import { keepContent } from '../common/contents.ts';
import { toldTool } from '../runs/thinking/offeredTools.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { writeFile } from '../threads/threadFiles.ts';
import { cardTools } from './agent/cardTools.ts';
import { writeCards } from './agent/writeCards.ts';
import { answerCard } from './answers.ts';
import { cardsOf, decksOf } from './decks.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

const newThread = async () => ((await ada.json('POST', '/v1/threads', {})) as { id: string }).id;

/** What an agent without a language model answers. */
async function ask(threadId: string, objective: string, locale = 'en', file?: [string, string]) {
  const attachments = [];
  if (file) {
    const [name, text] = file;
    const place = { accountId: ada.accountId, threadId };
    const { sha256, size } = writeFile(running.service, place, 'draft', text);
    const relPath = uploadPlace(sha256, name);
    writeFile(running.service, place, relPath, text);
    attachments.push({ name, sha256, size, mimeType: 'text/markdown', relPath });
  }
  const asked = { id: randomUUID(), threadId, objective, locale, attachments };
  const { id } = (await ada.json('POST', '/v1/runs', asked)) as { id: string };
  await expect
    .poll(async () => ((await ada.json('GET', `/v1/run/${id}`)) as { status: string }).status)
    .toBe('completed');
  const messages = (await ada.json('GET', `/v1/thread/${threadId}/messages`)) as ThreadMessage[];
  return messages.find(({ role }) => role === 'assistant')?.content ?? '';
}

const newest = () => {
  const [deck] = decksOf(running.service, ada.accountId);
  return { ...deck, cards: cardsOf(running.service, deck?.id ?? '') };
};

test('a small model has room for both tools', () => {
  const told = Object.entries(cardTools).map(([name, tool]) => toldTool(name, tool).function);
  expect(JSON.stringify(told).length).toBeLessThanOrEqual(1000);
});

test('an agent hears which cards nobody could answer, and what was learnt of changed ones stays', () => {
  const { service } = running;
  const run = {
    id: 'run',
    accountId: ada.accountId,
    threadId: 'thread',
    locale: 'en',
    untrusted: false,
  } as const;
  const write = (wanted: Partial<Parameters<typeof writeCards>[1]>) => {
    const written = writeCards({ service, run, stepId: '' }, { cards: [], remove: [], ...wanted });
    if (written.ok) written.store();
    return written;
  };
  const river = { kind: 'basic', front: 'Which river?', back: 'The Seine' };
  const faulty = [
    river,
    { kind: 'cloze', front: 'No gap', body: { blanks: [{ answers: ['x'] }] } },
  ];
  const before = decksOf(service, ada.accountId).length;
  expect(write({ name: 'Rivers', cards: faulty })).toMatchObject({
    ok: false,
    why: expect.stringMatching(/^Nothing is written.*\n- Card 2: .*each gap once/),
  });
  expect(decksOf(service, ada.accountId)).toHaveLength(before);

  expect(write({ name: 'Rivers', cards: [river, { ...river, front: 'Which lake?' }] }).ok).toBe(
    true,
  );
  const { id: deck, cards } = newest();
  const [first, second] = cards.map(({ id }) => id);
  if (!deck || !first || !second) throw new Error('There are no cards');
  answerCard(service, ada.accountId, first, { response: { rating: 4 }, answers: 0, seconds: 3 });
  const source = { title: 'Atlas', locator: 'p. 4' };
  write({ deck, cards: [{ id: first, front: 'Which river in Paris?', source }], remove: [second] });
  expect(newest().cards).toMatchObject([
    { id: first, contents: { front: 'Which river in Paris?', back: 'The Seine' }, source },
  ]);
  expect(
    service.database.sql.get`SELECT answers FROM card_schedules WHERE card_id = ${first}`,
  ).toMatchObject({ answers: 1 });
});

const TIDES = `# The moon
The Moon pulls the water of the oceans towards itself. It is far away.
A second tide rises on the other side of Earth.
# The sun
Spring tides follow the full moon after 2 days.
The Sun adds 46 percent to the pull of the Moon.`;

test('without a model, cards are made of a file, asked anew, and follow a newer one', async () => {
  const threadId = await newThread();
  const file: [string, string] = ['tides.md', TIDES];
  expect(await ask(threadId, 'Make revision cards of this file', 'en', file)).toContain(
    `[tides](/revision/decks/${newest().id})`,
  );
  const { name = '', cards } = newest();
  expect(cards.map(({ contents, source }) => [contents.front, source?.locator])).toEqual([
    [expect.stringMatching(/\{\{1\}\}/), 'The moon'],
    [expect.stringMatching(/\{\{1\}\}/), 'The moon'],
    ['Spring tides follow the full moon after {{1}} days.', 'The sun'],
    ['The Sun adds {{1}} percent to the pull of the Moon.', 'The sun'],
  ]);

  const { default: texts } = await import('#lib/revision/texts/deck/en.ts');
  const again = fillTemplate(texts.deckEditor.regenerateSeed, 'en', {
    deck: name,
    n: 3,
    question: 'Spring tides follow the full moon after … days.',
    where: ' (tides.md — The sun)',
  });
  expect(await ask(threadId, again)).toContain('The card now asks');
  expect(newest().cards[2]?.contents.front).toMatch(/after 2 days/);

  const newer = TIDES.replace('46', '44').replace(/A second.*\n/, '');
  const renew = fillTemplate(texts.deckEditor.newVersionSeed, 'en', {
    deck: name,
    file: 'tides-2.md',
    sources: 'tides.md',
  });
  expect(await ask(threadId, renew, 'en', ['tides-2.md', newer])).toMatch(
    /Changed\s: 1\n- New\s: 0\n- Removed\s: 1\n- Unchanged\s: 2/,
  );
  expect(newest().cards.map(({ id }) => id)).toEqual(
    cards.filter((_, at) => at !== 1).map(({ id }) => id),
  );
  expect(newest().cards.at(-1)).toMatchObject({
    contents: { body: { blanks: [{ answers: ['44'] }] } },
    source: { title: 'tides-2.md', locator: 'The sun' },
  });
});

test('cards on a document know it, and are brought up to date with its next version', async () => {
  const { service } = running;
  const written = (text: string) => {
    const bytes = Buffer.from(text);
    return [{ path: 'text.md', sha256: keepContent(service, bytes), size: bytes.length }];
  };
  const { id } = makeArtifact(service, {
    ownerId: ada.accountId,
    kind: 'document',
    title: 'On tides',
    metadata: { primaryFile: 'text.md' },
    files: written(TIDES),
  });
  const start = async (content: string) => {
    const threadId = randomUUID();
    const asked = { id: threadId, message: { content }, attachDocument: id, run: { locale: 'en' } };
    await ada.json('POST', '/v1/threads/start', asked);
    const said = async () =>
      ((await ada.json('GET', `/v1/thread/${threadId}/messages`)) as ThreadMessage[]).find(
        ({ role }) => role === 'assistant',
      )?.content;
    await expect.poll(said).toBeTruthy();
    return said();
  };
  const { default: ideas } = await import('#lib/ideas/texts/en.ts');
  const { default: texts } = await import('#lib/revision/texts/deck/en.ts');
  await start(fillTemplate(ideas.ideas.studyDocPrompt, 'en', { title: 'On tides' }));
  const { id: deckId = '', cards } = newest();
  const sources = () => ada.json('GET', `/v1/decks/${deckId}/sources`);
  const linked = { title: 'On tides', artifactId: id };
  expect(await sources()).toMatchObject([{ ...linked, versionSeen: 1, headVersion: 1 }]);

  writeArtifactFiles(service, id, written(TIDES.replace('46', '44')), null);
  expect(await sources()).toMatchObject([{ ...linked, versionSeen: 1, headVersion: 2 }]);
  const wanted = { deck: 'On tides', file: 'On tides', sources: 'On tides' };
  expect(await start(fillTemplate(texts.deckEditor.newVersionSeed, 'en', wanted))).toMatch(
    /Changed\s: 1\n/,
  );
  expect(newest().cards).toHaveLength(cards.length);
  expect(await sources()).toMatchObject([{ ...linked, versionSeen: 2, headVersion: 2 }]);
});

test.each(SUPPORTED_LOCALES)(
  'what the page of a deck asks for is understood: %s',
  async (locale) => {
    const { default: texts } = await import(`../../src/lib/revision/texts/deck/${locale}.ts`);
    const { asksForCardAgain, asksForNewerCards } = await import('./example/asksForCards.ts');
    const { readRequest } = await import('../runs/request.ts');
    const asked = (text: string) =>
      readRequest(
        fillTemplate(text, locale, {
          deck: 'X',
          n: 2,
          question: 'Y',
          where: '',
          file: 'z.md',
          sources: 'z',
        }),
        locale,
      );
    expect(asksForCardAgain(asked(texts.deckEditor.regenerateSeed))).toBe(true);
    expect(asksForCardAgain(asked(texts.deckEditor.regenerateSeedUnsourced))).toBe(true);
    expect(asksForNewerCards(asked(texts.deckEditor.newVersionSeed))).toBe(true);
  },
);
