import { expect, test } from 'vitest';
import { imageRenderer } from '../imageRenderer.ts';
import { renderMarkdown } from './renderMarkdown.ts';

const base = () => ({ threadId: 't', filePath: 'a.md' });

test('markup of a text keeps its words, and loses what runs, loads or covers something', () => {
  const text = [
    '# A <b onclick="x()">b</b> [c](javascript:x)',
    '<div style="position:fixed" class="fixed">d</div><script>x()</script>',
    '<IMG onerror="x()" SRC="e.png" width=9 alt="f &amp; g"><video src="https://h.example"></video>',
    '- [x] i',
  ].join('\n\n');
  const { body } = new DOMParser().parseFromString(renderMarkdown(text, base), 'text/html');
  expect(body.textContent.replaceAll(/\s+/g, ' ').trim()).toBe('A b c d ☑ i');
  const attributes = [...body.querySelectorAll('*')].flatMap(({ attributes }) =>
    [...attributes].map(({ name, value }) => `${name}=${value}`),
  );
  expect(attributes.filter((one) => !/^(target|rel)=/.test(one))).toEqual([
    'href=#',
    'src=/v1/thread/t/files/asset/e.png',
    'alt=f & g',
    'loading=lazy',
  ]);
});

test('words stand for a picture that may not be shown', () => {
  const { image } = imageRenderer(base);
  const missing = { href: 'file:///a.png', title: null };
  expect(image({ ...missing, text: 'A "plan"' })).toBe(
    '<span class="content-image-missing">A &quot;plan&quot;</span>',
  );
  expect(image({ ...missing, text: '' })).toBe('');
});
