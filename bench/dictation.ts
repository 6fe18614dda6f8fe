import { once } from 'node:events';
import { rm, writeFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Page } from 'playwright';
import { speak } from '../e2e/spokenTones.ts';
import { storeThread } from '../e2e/storedThread.ts';
import { downloadedBy } from './downloads.ts';
import type { Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const MINUTES = 3;
const SENTENCE = 'the lake lay still below us. ';

/** What it takes to speak to an agent. */
const dictation: Topic = async () => {
  const sound = join(tmpdir(), `bench-${crypto.randomUUID()}.wav`);
  await writeFile(sound, speak(SENTENCE.repeat(20)));
  const [browser, speech] = await Promise.all([
    chromium.launch({
      executablePath: process.env['DOVRANE_CHROMIUM'] ?? '',
      args: [
        '--use-fake-device-for-media-stream',
        '--use-fake-ui-for-media-stream',
        `--use-file-for-fake-audio-capture=${sound}`,
      ],
    }),
    startSpeechServer(),
  ]);
  const running = await startSignedInService(browser, { speechServer: speech });
  const threadId = storeThread(running.service, running.accountId, 1);
  const page = await (await browser.newContext(running.session)).newPage();
  await page.goto(`${running.address}/thread/${threadId}`);
  const dictate = page.getByRole('button', { name: 'Dictate' });
  await dictate.waitFor();

  const end = page.getByRole('button', { name: 'End dictation' });
  const kilobytes = await downloadedBy(page, async () => {
    await dictate.click();
    await page.locator('[data-dictation]').getByText('00:01').waitFor();
    await end.click();
  });
  await page.getByRole('textbox').fill('');

  await noteLongTasks(page);
  await dictate.click();
  const last = page.locator('[data-dictation]').getByText(`0${MINUTES}:00`);
  await last.waitFor({ timeout: (MINUTES + 1) * 60_000 });
  const longest = await page.evaluate(() => Number(document.body.dataset['longest'] ?? 0));
  await end.click();
  const written = await page.waitForFunction(
    () => document.querySelector('textarea')?.value && Date.now(),
  );
  const wait = Number(await written.jsonValue()) - speech.answeredAt();

  await browser.close();
  await running.stop();
  speech.stop();
  await rm(sound);
  return [
    { name: 'the first press downloads', value: kilobytes, unit: 'kB', goal: 20 },
    { name: 'the longest task while it records', value: longest, unit: 'ms', goal: 50 },
    {
      name: `${MINUTES} minutes stand there after the last answer`,
      value: wait,
      unit: 'ms',
      goal: 500,
    },
  ];
};
export default dictation;

/** Writes down the same of every sound, at once. */
async function startSpeechServer() {
  let answered = 0;
  const server = createServer((request, response) => {
    request.resume().on('end', () => {
      response.end(JSON.stringify({ text: SENTENCE }), () => (answered = Date.now()));
    });
  }).listen(0, 'localhost');
  await once(server, 'listening');
  const place = server.address();
  const port = typeof place === 'object' ? place?.port : undefined;
  return {
    address: `http://localhost:${port}/v1/audio`,
    answeredAt: () => answered,
    stop: () => server.close(),
  };
}

const noteLongTasks = (page: Page) =>
  page.evaluate(() => {
    const place = document.body;
    new PerformanceObserver((list) => {
      const longest = Math.max(...list.getEntries().map(({ duration }) => duration));
      place.dataset['longest'] = String(Math.max(Number(place.dataset['longest'] ?? 0), longest));
    }).observe({ type: 'longtask' });
  });
