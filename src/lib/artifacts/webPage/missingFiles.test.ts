import { expect, test } from 'vitest';
import { missingFiles } from './missingFiles.ts';

test('a page misses what it names beside itself and does not have', () => {
  const text = `<link href="style.css"><img src='../pictures/a%20b.png'><img src="/logo.svg">
    <a href="https://example.org/x.html"></a><a href="mailto:a@example.org"></a><a href="#top"></a>
    <a href="./"></a><img src="data:image/png,x"><img src="\${picture}"><a href="index.html?x">`;
  const files = [
    { path: 'shop/index.html', text },
    { path: 'shop/style.css', text: 'a { src: url(gone.woff) }' },
  ];
  expect(missingFiles({ files: () => files })).toEqual(['pictures/a b.png', 'logo.svg']);
});
