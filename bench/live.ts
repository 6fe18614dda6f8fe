import { join } from 'node:path';
import { buildPage } from './builtPage.ts';
import type { Topic } from './figures.ts';
import type { measureBurst } from './live/page.ts';
import { startSignedInService } from './signedInService.ts';

declare const live: { measureBurst: typeof measureBurst };

const EVENTS = 10_000;
const PROJECTS = 20;

/** What a page makes of many live events at once, such as after an import. */
const liveEvents: Topic = async (browser) => {
  const { address, service, accountId, session, stop } = await startSignedInService(browser);
  // The script is put into the page from outside, which the service's pages forbid.
  const context = await browser.newContext({ ...session, bypassCSP: true });
  const page = await context.newPage();
  await page.goto(`${address}/favicon.svg`);
  await page.exposeFunction('begin', () =>
    service.database.transaction(() => {
      for (let event = 0; event < EVENTS; event += 1) {
        const about = String(event % PROJECTS);
        if (event % 2 === 0) service.events.note(accountId, 'thread.message', { threadId: about });
        else service.events.note(accountId, 'project.changed', { projectId: about });
      }
    }),
  );
  const { script } = await buildPage(join(import.meta.dirname, 'live/page.ts'), 'live');
  await page.evaluate(script);
  const burst = await page.evaluate(
    (events) => live.measureBurst(events, Reflect.get(window, 'begin')),
    EVENTS,
  );
  await context.close();
  await stop();
  return [
    { name: '10,000 live events are received in', value: burst.receivedInMs, unit: 'ms' },
    { name: 'longest task meanwhile', value: burst.longestTaskMs, unit: 'ms', goal: 50 },
    { name: 'reloads of one key', value: burst.reloadsPerKey, unit: '', goal: 1 },
  ];
};
export default liveEvents;
