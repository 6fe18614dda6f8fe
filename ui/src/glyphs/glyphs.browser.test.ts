/*
 * Checks how icons and product tiles are drawn: the view box, the computed size and colour, and
 * whether an icon turns. The stylesheet is needed for the computed values.
 */
import '../styles/index.css';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-svelte';
import Glyph from './Glyph.svelte';
import ProductTile from './ProductTile.svelte';
import SvgIcon from './SvgIcon.svelte';

/**
 * Builds a minimal icon record, 512 high and by default just as wide.
 */
const icon = (iconName: string, width = 512) => ({
  prefix: 'fas',
  iconName,
  icon: [width, 512, [], '', 'M0 0H9V9Z'] as const,
});

test('a glyph that is not square sits in the middle of a square', async () => {
  const { container } = await render(Glyph, { icon: icon('wide', 640) });
  // The square takes the longer side, 640, and the spare 640 - 512 = 128 is split evenly, so the
  // box starts 64 above the drawing.
  expect(container.querySelector('svg')?.getAttribute('viewBox')).toBe('0 -64 640 640');
});

test('without an icon nothing is drawn', async () => {
  const { container } = await render(Glyph, {});
  expect(container.querySelector('svg')).toBeNull();
});

// A spinner turns unless `spin` is false. Without a size the width is 16px, and 1.5rem comes to
// 24px.
test.each([
  { props: { icon: icon('spinner'), size: 12 }, width: '12px', spins: true },
  { props: { icon: icon('spinner'), spin: false }, width: '16px', spins: false },
  { props: { icon: icon('star'), size: '1.5rem' }, width: '24px', spins: false },
])('an icon of $width spins: $spins', async ({ props, width, spins }) => {
  const { container } = await render(SvgIcon, props);
  const drawing = container.querySelector('svg');
  expect(drawing && getComputedStyle(drawing).width).toBe(width);
  expect(drawing?.classList.contains('dv-icon--spin')).toBe(spins);
});

test.each([
  ['header', 'rgb(18, 17, 15)'],
  ['tab', 'rgb(244, 239, 230)'],
] as const)('in the dark a product tile of size %s stands on %s', async (size, ground) => {
  document.documentElement.dataset['theme'] = 'dark';
  const { container } = await render(ProductTile, { glyph: 'M0 0L9 9', size });
  const tile = container.querySelector('[data-product-tile]');
  expect(tile && getComputedStyle(tile).backgroundColor).toBe(ground);
  // The root element is shared with later tests, so the theme is taken off again.
  delete document.documentElement.dataset['theme'];
});
