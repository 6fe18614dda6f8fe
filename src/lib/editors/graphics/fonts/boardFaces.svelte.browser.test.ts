import { layoutBoardText } from '@dovrane/engines/graphics/text/layoutBoardText.ts';
import { fontStyleFor } from '@dovrane/engines/graphics/fonts/embedFonts.ts';
import { fetchFontData } from '@dovrane/engines/graphics/fonts/fontsInPage.ts';
import { collectFontUsage } from '@dovrane/engines/graphics/fonts/fontUsage.ts';
import { expect, test, vi } from 'vitest';
import { boardFaces } from './boardFaces.ts';

test('a text wraps as soon as its font is there', async () => {
  const text = { text: 'one two three', fontSize: 20, wrapWidth: 90, fontFamily: 'Lora' };
  const states: string[] = [];
  const stop = $effect.root(() => {
    const layout = $derived(layoutBoardText(text, 'Inter', boardFaces().faceOf));
    $effect(() => {
      states.push(`${layout.state}: ${layout.lines.join('|')}`);
    });
  });
  await vi.waitFor(() => expect(states).toHaveLength(2));
  expect(states).toEqual(['pending: one two three', 'measured: one two |three']);
  stop();
});

test('a drawing takes the font of its letters along', async () => {
  document.body.innerHTML =
    '<svg><text font-family="\'Crimson Text\', serif" font-weight="500">a<tspan font-weight="700">b</tspan></text></svg>';
  const [svg] = document.body.children;
  if (!svg) throw new Error('There is no drawing');
  const style = await fontStyleFor(collectFontUsage(svg), fetchFontData);
  const weights = [...style.matchAll(/font-weight: (\d+)[^}]*url\("data:font\/woff2;base64,d09G/g)];
  expect(weights.map(([, weight]) => weight)).toEqual(['400', '700']);
});
