import { expect, test } from 'vitest';
import { loadThemeFonts } from './loadThemeFonts.ts';

const emptyPage = () => document.implementation.createHTMLDocument();
const linksOf = (page: Document) =>
  [...page.querySelectorAll('link')].map((link) => link.getAttribute('href'));
const AXES = 'ital,wght@0,300;0,400;0,500;0,600;0,700;0,800;1,300;1,400;1,500;1,600;1,700;1,800';

test('a page asks once for the fonts that it lacks', () => {
  const frame = document.createElement('iframe');
  document.body.append(frame);
  const page = frame.contentDocument ?? emptyPage();
  page.head.innerHTML =
    '<style>@font-face { font-family: "Space Grotesk"; src: local("Arial"); }</style>';

  loadThemeFonts(['Inter', 'Open Sans', 'Inter', 'monospace', '', 'space grotesk'], page);
  loadThemeFonts(['Inter'], page);
  loadThemeFonts(['Fraunces'], page);

  expect(linksOf(page)).toEqual([
    `/css2?family=Inter:${AXES}&family=Open+Sans:${AXES}&display=swap`,
    '/css2?family=Fraunces:ital,opsz,wght@0,9..144,300..800;1,9..144,300..800&display=swap',
  ]);
  frame.remove();
});

test('a page with fonts of its own asks nobody', () => {
  const page = emptyPage();
  page.head.innerHTML = '<link rel="stylesheet" href="./assets/fonts.css">';
  loadThemeFonts(['Inter'], page);
  expect(linksOf(page)).toHaveLength(1);
});
