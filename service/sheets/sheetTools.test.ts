/*
 * Plays a whole conversation against a test service: one run writes a budget workbook, a second
 * adds a column, and a third has to leave it alone. `ask` starts a run and waits for its end;
 * `read` fetches the stored file through the service, so the checks see what a person would
 * download. The runs share one thread and one workbook, so their order counts.
 */
import { readWorkbookAndProperties } from '@dovrane/engines/sheets/readWorkbook.ts';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { cellsAsText } from './cellsAsText.ts';
import type { RunningService } from '../startService.ts';
import { signIn, startTestService, type Person } from '../testService.ts';

let running: RunningService;
let ada: Person;
beforeAll(async () => {
  running = await startTestService({ instant: true });
  ada = await signIn(running);
});
afterAll(() => running.stop());

it('plans a budget that is calculated, and adds a column to it when asked', async () => {
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  const ask = async (objective: string) => {
    const run = await ada.json('POST', '/v1/runs', { threadId, objective, locale: 'en' });
    const events = async () => {
      const answer = await ada.json('GET', `/v1/run/${Object(run).id}/events?limit=500`);
      const { events: told }: { events: RunEvent[] } = Object(answer);
      return told;
    };
    // A failed run ends the wait too, so that the checks below show what is wrong instead of a
    // timeout.
    const ended = ({ eventType }: RunEvent) => /^run\.(completed|failed)$/.test(eventType);
    await vi.waitFor(async () => expect((await events()).some(ended)).toBe(true), 30_000);
    return events();
  };
  const read = async (artifactId: unknown) => {
    const address = `/v1/library-artifacts/${artifactId}`;
    const { metadata } = Object(await ada.json('GET', `${address}/manifest`));
    // The file may lie in a folder: encodeURI leaves the slashes of its path alone.
    const answer = await ada.send('GET', `${address}/asset/${encodeURI(metadata.primaryFile)}`);
    return readWorkbookAndProperties(new Uint8Array(await answer.arrayBuffer())).sheets;
  };

  const told = await ask('Plan a budget for the school trip');
  const created = told.find(({ eventType }) => eventType === 'artifact.created')?.payload;
  const [costs, , overview] = await read(created?.['artifactId']);
  expect(costs?.cells.get('D6')).toMatchObject({ formula: 'SUM(D2:D5)', value: '932' });
  expect(overview?.cells.get('B4')?.value).toBe('-22');
  // Only the event of a written sheet has a label at the top of its payload. The one that
  // announces the next sheet has none and drops out, so each name comes once.
  const written = told.flatMap(({ eventType, payload }) =>
    eventType === 'artifact.writing.page' ? (Object(payload).label ?? []) : [],
  );
  expect(written).toEqual(['Costs', 'Income', 'Overview']);

  await ask('Add a column for what is paid');
  const sheets = await read(created?.['artifactId']);
  expect(sheets[0]?.cells.get('F6')).toMatchObject({ formula: 'SUM(F2:F5)', value: '932' });
  // The sheet is called “Costs”: lower case has to find it too, and the others have to stay out.
  const text = cellsAsText({ sheets, date1904: false }, 'costs');
  expect(text).toMatch(/^6 \| A: Total \| D: 932 \(=SUM\(D2:D5\)\)/m);
  expect(text).not.toContain('Income');

  // A second time, it would write over what stands there by now.
  const again = await ask('Add another column');
  expect(again.some(({ eventType }) => eventType === 'tool.call_completed')).toBe(false);
});
