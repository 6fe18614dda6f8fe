import { hasTextIn } from '@dovrane/ui/languages/lookup.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { expect, it } from 'vitest';
import { opCardOf, settleOpCard } from '../../opCards.ts';
import { foldKeyPresses, pageActionSaid, selectorLabel } from './pageAction.ts';

await speak('en');

it.each([
  [{ action: 'goto', url: 'https://www.example.org/tides/?q=1' }, 'goto example.org/tides'],
  [{ action: 'keyboard_press', key: 'Control++' }, 'key Ctrl++'],
  [{ action: 'keyboard_type', text: 'a🌊' }, 'type 2 chat.pageAction.characters'],
  [{ action: 'wait', duration_ms: 400 }, 'wait 1 chat.pageAction.seconds'],
  [{ action: 'wait', duration_ms: 0 }, 'wait'],
  [{ action: 'click_selector', selector: 'button[aria-label="Send"]' }, 'click “Send”'],
  [{ action: 'click_selector', selector: '#x > div' }, 'click'],
  [{ action: 'set_viewport', width: 390, height: 844 }, 'viewport 390 × 844'],
  [{ action: 7 }, 'other'],
])('says %o as %o', (args, told) => {
  const { key, object, quoted, meta } = pageActionSaid(args);
  const what = object === null ? [] : quoted ? `“${object}”` : object;
  expect([key, what, meta ? [meta.n, meta.key] : []].flat(2).join(' ')).toBe(told);
  expect(hasTextIn('en', `chat.pageAction.${key}`)).toBe(true);
});

it.each([
  [`input[placeholder*='Your name' i]`, 'Your name'],
  ['img[alt=""][title="Map"]', 'Map'],
  [`li:has-text("Tides") [role=button]`, 'Tides'],
  ['text="Next page"', 'Next page'],
  ['text=Next page', 'Next page'],
  ['text=', null],
  ['.btn', null],
])('calls the element %s %o', (selector, label) => {
  expect(selectorLabel(selector)).toBe(label);
});

it('says key presses that follow each other as one, up to a failed one', () => {
  const press = (key: string, status: 'result' | 'error' = 'result') => ({
    said: pageActionSaid({ action: 'keyboard_press', key }),
    status,
  });
  const calls = [press('A'), press('B'), press('C'), press('D', 'error'), press('E')];
  const groups = foldKeyPresses(calls, (keys) => keys.join(' + '));
  expect(groups.map(({ said, calls: { length } }) => [said.key, said.object, length])).toEqual([
    ['keys', 'A + B + C', 3],
    ['key', 'D', 1],
    ['key', 'E', 1],
  ]);
  expect(groups[0]?.said.meta?.n).toBe(3);
});

it.each([
  ['{"url":"https://a.org","title":""}', {}, { verbState: 'done', page: { url: 'https://a.org' } }],
  ['{"page":{"url":"https://a.org","title":"A"}}', {}, { page: { title: 'A' } }],
  ['Gone', { status: 'failed' }, { status: 'error', verbState: 'error', errorMessage: 'Gone' }],
  ['', { notRun: true }, { status: 'trace', verbState: 'error', notRun: true }],
])('knows the page after %s with %o', (output, result, card) => {
  const call = opCardOf('browser', '{"action":"reload"}', 's1', 5);
  expect(call).toMatchObject({ kind: 'pageop', verbState: 'running' });
  expect(call && settleOpCard(call, output, result)).toMatchObject(card);
});
