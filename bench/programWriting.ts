import type { Page } from 'playwright';
import { median, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const TRACKS = 12;
const WEEKS = 60;
const KEYS = 40;

/** How an author gets on with a programme that is as large as one can be: each key checks the whole plan. */
const programWriting: Topic = async (browser) => {
  const { address, session, stop } = await startSignedInService(browser);
  const context = await browser.newContext(session);
  const page = await context.newPage();
  const sent = { failOnStatusCode: true };
  const made = await page.request.post(`${address}/v1/programs`, {
    ...sent,
    data: { title: 'A year of running' },
  });
  const { id } = await made.json();
  await page.request.put(`${address}/v1/programs/${id}/draft`, { ...sent, data: largestPlan() });
  await page.goto(`${address}/programs/${id}`);
  await page.getByRole('textbox', { name: 'Focus of week 30' }).first().click();
  const key = await answerToKeys(page);
  await context.close();
  await stop();
  return [
    {
      name: `a key in a programme of ${TRACKS} tracks with ${WEEKS} weeks each is seen within`,
      value: key,
      unit: 'ms',
      goal: 50,
    },
  ];
};
export default programWriting;

function largestPlan() {
  const weeks = Array.from({ length: WEEKS }, (_, week) => ({
    week,
    km: 20,
    sessions: 3,
    focus: 'Slowly',
  }));
  const tracks = Array.from({ length: TRACKS }, (_, at) => ({
    key: `t${at}`,
    name: `Running ${at}`,
    method: 'train',
    settings: { weeks },
    items: [{ key: 's', label: 'Easy run' }],
  }));
  return { goal: { title: 'Run', category: 'health' }, tracks, decks: [], resources: [] };
}

/** From the press until the page is painted with it. */
async function answerToKeys(page: Page): Promise<number> {
  const times = await page.evaluateHandle(() => {
    const all: number[] = [];
    const painted = ({ timeStamp }: Event) =>
      requestAnimationFrame(() => setTimeout(() => all.push(performance.now() - timeStamp)));
    document.addEventListener('keydown', painted, true);
    return all;
  });
  await page.keyboard.type('a'.repeat(KEYS), { delay: 100 });
  return median(await times.jsonValue());
}
