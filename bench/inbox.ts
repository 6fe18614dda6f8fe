import type { Browser } from 'playwright';
import { fileItem } from '../service/activity/items.ts';
import type { Service } from '../service/common/service.ts';
import { signIn, startTestService, type Person } from '../service/testService.ts';
import { downloadedBy } from './downloads.ts';
import { median, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const RUNS = 60;
const FEW = 100;
const MANY = 10_000;
/** What the page asks for when somebody opens it. */
const ASKED = ['/v1/activity?limit=50&tier=active', '/v1/activity/unread'];

/** What an inbox that nobody has ever cleared costs whoever opens it. */
const inbox: Topic = async (browser) => {
  const few = await withItems(FEW);
  const many = await withItems(MANY);
  const times = { few: [] as number[], many: [] as number[] };
  // In turns, so that whatever else this machine does slows both.
  for (let run = 0; run < RUNS; run += 1) {
    times.few.push(await timeOpening(few.person));
    times.many.push(await timeOpening(many.person));
  }
  await few.stop();
  await many.stop();
  // What comes first also warms up.
  const [usual, full] = [times.few, times.many].map((all) => median(all.slice(RUNS / 3)));
  return [
    { name: `an inbox with ${FEW} items answers within`, value: usual ?? 0, unit: 'ms' },
    {
      name: `one with ${MANY / 1000},000 takes longer by`,
      value: ((full ?? 0) / (usual ?? 1) - 1) * 100,
      unit: '%',
      goal: 25,
    },
    {
      name: 'the inbox, opened from the start page: script',
      value: await scriptOfInbox(browser),
      unit: 'kB',
      goal: 50,
    },
  ];
};
export default inbox;

async function scriptOfInbox(browser: Browser): Promise<number> {
  const { address, session, stop } = await startSignedInService(browser);
  const context = await browser.newContext(session);
  const page = await context.newPage();
  const post = async (path: string, data = {}) =>
    (await page.request.post(`${address}/v1${path}`, { data, failOnStatusCode: true })).json();
  const task = { name: 'Cards', objective: 'Look', example: 'cardsToday', kind: 'recurring' };
  const { id } = await post('/schedules', { ...task, cron: '0 8 * * *', tz: 'UTC' });
  await post(`/schedules/${id}/trial`);
  await page.goto(address);
  const open = async () => {
    await page.locator('a[href="/activity"]').first().click();
    await page.getByRole('link', { name: /Cards to revise/ }).waitFor();
  };
  const script = await downloadedBy(page, open, '.js');
  await context.close();
  await stop();
  return script;
}

async function withItems(count: number) {
  const running = await startTestService();
  const person = await signIn(running);
  fill(running.service, person.accountId, count);
  return { person, stop: running.stop };
}

function fill(service: Service, accountId: string, count: number): void {
  service.database.transaction(() => {
    for (let at = 0; at < count; at += 1) {
      const kind = at % 3 === 0 ? 'watch' : 'routine';
      const id = fileItem(service, accountId, {
        kind,
        title: `Item ${at}`,
        summary: 'All is well.',
      });
      // Even who never clears an inbox reads most of it.
      if (at % 10 > 0)
        service.database.sql.run`UPDATE activity_places SET opened_at = 1 WHERE item_id = ${id}`;
    }
  });
}

async function timeOpening(person: Person): Promise<number> {
  const begun = performance.now();
  await Promise.all(ASKED.map((path) => person.json('GET', path)));
  return performance.now() - begun;
}
