import { expect, it } from 'vitest';
import { shownTextOf } from './shownText.ts';

it.each([
  ['No markup at all.', 'No markup at all.'],
  ['Look <!', 'Look '],
  ['Look <!-- a -->here', 'Look <!-- a -->here'],
  ['<!-- a --> then <!-- b', '<!-- a --> then '],
  ['See [the source](https://example.or', 'See '],
  ['See [the source](https://example.org) now', 'See [the source](https://example.org) now'],
  ['- [ ] to do', '- [ ] to do'],
  ['```js\nconst a = [1, 2', '```js\nconst a = [1, 2'],
  ['So <aside-note>for the runtime', 'So '],
  ['So <aside-note>for the runtime</aside-note>it is', 'So it is'],
])('shows of "%s" what is complete', (text, shown) => {
  expect(shownTextOf({ text, streaming: true })).toBe(shown);
});

it.each([
  ['A **bold wo', 'A **bold wo**'],
  ['A **', 'A'],
  ['中文**粗', '中文**粗**'],
  ['- one\n- **two** and `a **b', '- one\n- **two** and `a **b`'],
  ['**Look** at `C:\\`', '**Look** at `C:\\`'],
  ['Two ** three, 2**3 and \\**', 'Two ** three, 2**3 and \\**'],
  ['```py\n**kwargs', '```py\n**kwargs'],
])('ends what "%s" leaves open', (text, shown) => {
  expect(shownTextOf({ text, streaming: false })).toBe(shown);
});
