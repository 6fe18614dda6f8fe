import { randomUUID } from 'node:crypto';
import type { Browser, Page } from 'playwright';
import { writeSseFrame } from '#lib/bridge/live/frames.ts';
import { storeRun, storeThread } from '../../e2e/storedThread.ts';
import type { SignedInService } from '../signedInService.ts';
import { longRun } from './longRun.ts';

const TURNS = 10;
/** How often the agent tells something, in milliseconds. */
const PACE = 50;

/**
 * Opens the page of a conversation in which an agent tells so many events a second. The page closes
 * with its context.
 */
export async function openBusyThread(
  browser: Browser,
  { address, service, accountId, session }: SignedInService,
  perSecond: number,
): Promise<Page> {
  const threadId = storeThread(service, accountId, TURNS);
  const runId = randomUUID();
  storeRun(service, accountId, threadId, { id: runId, status: 'in_progress' });

  const context = await browser.newContext(session);
  const page = await context.newPage();
  await page.routeWebSocket(/\/v1\/run\/.*\/stream/, (socket) => {
    const frames = framesOf(runId);
    const start = performance.now();
    let told = 0;
    const telling = setInterval(() => {
      const due = ((performance.now() - start) / 1000) * perSecond;
      for (; told < due; told += 1) socket.send(frames.next().value ?? '');
    }, PACE);
    page.on('close', () => clearInterval(telling));
  });
  await page.goto(`${address}/thread/${threadId}`);
  // By then the agent has written several texts between its steps.
  await page.getByText('what was found in part 12').first().waitFor();
  return page;
}

function* framesOf(runId: string): Generator<string> {
  for (const event of longRun(true)) {
    const isDelta = event.eventType === 'channel.stream_delta';
    const data = JSON.stringify(isDelta ? event.payload : event).replaceAll('"run', `"${runId}`);
    yield writeSseFrame({ event: isDelta ? 'delta' : 'live', data });
  }
}
