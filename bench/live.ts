import { join } from 'node:path';
import type { Topic } from './figures.ts';
import type { measureBurst } from './live/page.ts';
import { startOwnService } from './ownService.ts';
import { pageScript } from './pageScript.ts';
import { signInOnce } from './signInOnce.ts';

declare const live: { measureBurst: typeof measureBurst };

const EVENTS = 10_000;
const PROJECTS = 20;

/** What a page makes of many live events at once, such as after an import. */
const liveEvents: Topic = async (browser) => {
  const { address, service, stop } = await startOwnService();
  const session = await signInOnce(browser, address);
  // The script is put into the page from outside, which the service's pages forbid.
  const context = await browser.newContext({ ...session, bypassCSP: true });
  const page = await context.newPage();
  await page.goto(`${address}/favicon.svg`);
  const { id } = service.accounts.signIn('bench@example.org', 'en').account;
  await page.exposeFunction('begin', () =>
    service.database.transaction(() => {
      for (let event = 0; event < EVENTS; event += 1) {
        const about = String(event % PROJECTS);
        if (event % 2 === 0) service.events.note(id, 'thread.message', { threadId: about });
        else service.events.note(id, 'project.changed', { projectId: about });
      }
    }),
  );
  await page.evaluate(await pageScript(join(import.meta.dirname, 'live/page.ts'), 'live'));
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
