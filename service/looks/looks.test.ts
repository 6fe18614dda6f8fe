import { afterAll, beforeAll, expect, test } from 'vitest';
import type { RunningService } from '../startService.ts';
import { startTestService } from '../testService.ts';

let running: RunningService;
beforeAll(async () => {
  running = await startTestService();
});
afterAll(() => running.stop());

test('a page without a session is lent the letters of the fonts that it names', async () => {
  const answer = await fetch(
    `${running.address}/css2?family=Courier+New:ital,wght@0,300;1,800&family=No'%5C"Font&display=swap`,
  );
  expect(answer.headers.get('content-type')).toMatch('text/css');
  const rules = (await answer.text()).split('@font-face').slice(1);
  expect(rules).toHaveLength(8);
  expect(rules[3]).toMatch(
    /font-family: 'Courier New';\s+font-style: italic;\s+font-weight: 700;[^}]+\/slides\/fonts\/cousine-bold-italic/,
  );
  // What nobody has is set as in documents, and its name ends no rule.
  expect(rules[4]).toMatch(
    /font-family: 'No\\27 \\5c \\22 Font';[^}]+\/slides\/fonts\/arimo-regular/,
  );
});

test.each([
  ['phosphor/leaf?stroke=2.25', 200],
  ['lucide/fa-solid%20fa-flask-vial', 404],
  ['nobody/leaf', 404],
])('the icon %s answers %i', async (icon, status) => {
  const answer = await fetch(`${running.address}/native/icons/${icon}`);
  expect(answer.status).toBe(status);
  if (answer.ok) expect(await answer.json()).toMatchObject({ width: 256, height: 256 });
});
