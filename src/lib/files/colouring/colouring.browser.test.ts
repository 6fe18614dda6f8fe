import { expect, test, vi } from 'vitest';
import { highlightCode } from './highlightCode.ts';
import { currentHighlighter, languagesReady, loadLanguages, onLanguages } from './highlighter.ts';
import { languagesForClasses } from './languages.ts';

test('code is coloured line by line, and only in a language that is known', async () => {
  const code = 'def tea(cups: int):\n  """Two\n  lines"""\n  return "<b>" # hot';
  expect(await highlightCode(code, 'python')).toEqual([
    '<span class="tok-keyword">def</span> <span class="tok-function">tea</span>(<span>cups: <span class="tok-keyword">int</span></span>):',
    '  <span class="tok-string">"""Two</span>',
    '<span class="tok-string">  lines"""</span>',
    '  <span class="tok-keyword">return</span> <span class="tok-string">"&lt;b&gt;"</span> <span class="tok-comment"># hot</span>',
  ]);
  for (const language of [null, 'plain', 'klingon', 'constructor']) {
    expect(await highlightCode('a < b\nc', language)).toEqual(['a &lt; b', 'c']);
  }
});

test.each([
  [102_400, true],
  [102_401, false],
])('of %i characters, a text is coloured: %s', async (length, coloured) => {
  const [line] = await highlightCode(`"${'a'.repeat(length - 2)}"`, 'json');
  expect(line?.startsWith('<span')).toBe(coloured);
});

test('languages come once, and whoever draws short blocks hears of them', async () => {
  const told = vi.fn();
  const leave = onLanguages(told);
  expect(languagesReady(['rust'])).toBe(false);
  await Promise.all([loadLanguages(['rust', 'klingon']), loadLanguages(['rust'])]);
  await loadLanguages(['rust']);
  expect([languagesReady(['rust']), currentHighlighter()?.listLanguages()]).toEqual([
    true,
    ['rust'],
  ]);
  expect(told.mock.calls.length).toBeLessThanOrEqual(2);
  leave();
  expect(languagesForClasses(['md language-rust', 'language-klingon', 'x'])).toEqual([
    'rust',
    ...'bash javascript json markdown python sql typescript xml yaml'.split(' '),
  ]);
});
