import { SUPPORTED_LOCALES } from '@dovrane/ui/languages/locale.ts';
import { randomUUID } from 'node:crypto';
import { newDeck } from '@dovrane/engines/deck/write/newDeck.ts';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, it } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { uploadPlace } from '#lib/bridge/wire/uploadPlace.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { fileTools } from '../threads/files/fileTools.ts';
import { writeFile } from '../threads/threadFiles.ts';

let service: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  service = await startTestService();
  ada = await signIn(service);
});
afterAll(() => service.stop());

const TABLE = `Datum;Laden;Betrag
03.01.2026;Bäckerei;"CHF 1'234.50"
04.02.2026;Kino "Rex";CHF 18.10
04.02.2026;Kino "Rex";CHF 18.10
05.02.2026;;CHF 0.20
Total;;CHF 1'270.90
`;

const TALK = newDeck({
  title: 'Talk',
  language: 'en-GB',
  slides: [
    { kind: 'title', title: 'Why *two* tides' },
    {
      kind: 'content',
      title: 'The moon',
      points: [{ words: [{ text: 'It pulls ' }, { text: 'twice' }], level: 0 }],
      shows: { kind: 'table', rows: [[[{ text: 'Height' }]], [[{ text: '4 m' }]]] },
      notes: 'Show the ball.',
    },
  ],
});

/** Sends files as a page does whose uploads have ended, and waits for the answer. */
async function send(files: Record<string, string | Uint8Array>, objective: string, locale: string) {
  const { id: threadId } = (await ada.json('POST', '/v1/threads', {})) as { id: string };
  const attachments = Object.entries(files).map(([name, content]) => {
    const place = { accountId: ada.accountId, threadId };
    const { sha256 } = writeFile(service.service, place, 'draft', content);
    const { size } = writeFile(service.service, place, uploadPlace(sha256, name), content);
    const mimeType = 'application/octet-stream';
    return { name, sha256, size, mimeType, relPath: uploadPlace(sha256, name) };
  });
  const asked = { id: randomUUID(), threadId, objective, locale, attachments };
  const run = (await ada.json('POST', '/v1/runs', asked)) as { id: string };
  const read = (path: string) => ada.json('GET', path);
  await expect
    .poll(async () => ((await read(`/v1/run/${run.id}`)) as { status: string }).status, {
      timeout: 20_000,
    })
    .toBe('completed');
  const messages = (await read(`/v1/thread/${threadId}/messages`)) as ThreadMessage[];
  const { events } = (await read(`/v1/run/${run.id}/events?limit=500`)) as { events: RunEvent[] };
  return {
    answer: messages.find(({ role }) => role === 'assistant')?.content ?? '',
    pushed: events.flatMap(({ eventType, payload }) =>
      eventType === 'sandbox.files_pushed'
        ? (payload as { files: { relPath: string }[] }).files.map(({ relPath }) => relPath)
        : [],
    ),
    file: async (path: string) =>
      Buffer.from(
        await (await ada.send('GET', `/v1/thread/${threadId}/files/asset/${path}`)).arrayBuffer(),
      ),
  };
}

it.each(SUPPORTED_LOCALES)(
  'reads what comes with a message, and hands back: %s',
  async (locale) => {
    const picture = await sharp({
      create: { width: 30, height: 20, channels: 3, background: 'red' },
    })
      .jpeg()
      .withExif({ IFD2: { DateTimeOriginal: '2026:05:03 14:05:12' } })
      .toBuffer();
    const { answer, pushed, file } = await send(
      {
        'ausgaben.csv': TABLE,
        'plan.md': '# Plan\n\nTwo words\n\n```\n# no heading\n```\n\n## Next\n',
        'see.jpg': picture,
        'scan.pdf': '%PDF-1.7',
        'talk.pptx': TALK,
        'torn.pptx': TALK.slice(0, 2000),
      },
      'Look at these',
      locale,
    );
    const [table = '', chart = ''] = pushed;
    expect(pushed).toHaveLength(2);
    expect(answer.replace(/\D/g, '')).toContain('127090');
    expect(answer).toContain(`\`${table}\``);
    expect(answer).toContain(`\`${chart.split('/').at(-1)}\``);
    expect(answer).toContain('30 × 20');
    expect(answer).toContain('14:05');
    expect(answer).toMatch(/- Plan\n {2}- Next\n/);
    expect(answer).toMatch(/^scan\.pdf/m);
    expect(answer).toMatch(
      /- \p{L}+ 1\n {2}- Why \\\*two\\\* tides\n- \p{L}+ 2\n {2}- The moon\n {2}- It pulls twice\n {2}- Height\n {2}- 4 m\n {2}- Show the ball\.\n/u,
    );
    expect(answer).toMatch(/^torn\.pptx/m);
    expect(answer).not.toContain('{{');
    expect((await file(table)).toString()).toBe(
      [
        'Datum;Laden;Betrag (CHF)',
        '2026-01-03;Bäckerei;1234.50',
        '2026-02-04;"Kino ""Rex""";18.10',
        '2026-02-05;;0.20',
        'Total;;1270.90\r\n',
      ].join('\r\n'),
    );
    expect(await sharp(await file(chart)).metadata()).toMatchObject({ format: 'png', width: 1920 });
  },
);

it('gives agents what slides say as any other text, whole or in part', async () => {
  const { id: threadId } = (await ada.json('POST', '/v1/threads', {})) as { id: string };
  const place = { accountId: ada.accountId, threadId };
  writeFile(service.service, place, 'talk.pptx', TALK);
  const run = { ...place, id: randomUUID(), locale: 'en', untrusted: false } as const;
  const stopped = new AbortController().signal;
  const call = { service: service.service, run, stepId: 'read', stopped, keep: () => false };
  const read = async (more: object = {}) =>
    fileTools.read.act(call, { path: 'talk.pptx', ...more });
  expect((await read()).output).toBe(
    'Slide 1\nWhy *two* tides\n\nSlide 2\nThe moon\nIt pulls twice\nHeight\n4 m\nShow the ball.',
  );
  expect(await read({ range: [4, 5] })).toMatchObject({ ok: true, output: 'Slide 2\nThe moon' });
});
