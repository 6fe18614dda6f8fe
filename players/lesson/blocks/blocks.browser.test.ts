import { FLOW_BLOCKS, isFlowType, type FlowKind } from '@dovrane/engines/lessons/flow/blocks.ts';
import axe from 'axe-core';
import { afterEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { LessonNavigation } from '../context/lessonNavigation.ts';
import { RENDERERS } from './renderers.ts';
import { drawn, FULL } from './samples/everyLook.ts';
import ShownBlocks from './samples/ShownBlocks.svelte';

const show = (
  blocks: readonly { type: string; variant?: string; props: unknown }[],
  more: { navigation?: LessonNavigation; resolve?: () => { sync: string } } = {},
) => render(ShownBlocks, { blocks, ...more });
const leadingTo = (next: () => void, state = {}) => ({
  navigation: { hasNext: true, mayGoOn: true, next, ...state },
});

afterEach(async () => {
  vi.unstubAllGlobals();
  await page.viewport(1000, 800);
});

/** What agents and older versions write in places where something else belongs. */
const ODD = [
  '<img src="x"> **a',
  7,
  null,
  true,
  { text: 5, image: 'x' },
  [null, 'a', 3, [1], { text: {} }],
];

test.each(Object.keys(FULL))(
  '%s holds on a narrow screen, whatever its members are',
  async (type) => {
    await page.viewport(320, 800);
    const kind: FlowKind = isFlowType(type) ? FLOW_BLOCKS[type] : { members: {} };
    const names = Object.keys(kind.members);
    const filled = (value: unknown) => Object.fromEntries(names.map((name) => [name, value]));
    const blocks = [
      ...['', 'unknown', ...(kind.variants ?? [])].map((variant) => ({
        type,
        variant,
        props: FULL[type],
      })),
      ...[{}, ...[...ODD, 'Endless'.repeat(40)].map(filled)].map((props) => ({ type, props })),
    ];
    const { container } = await show(blocks);
    expect(container.querySelectorAll('.dv-block')).toHaveLength(blocks.length);
    // Shown in place of a block that could not be drawn.
    expect(container.querySelector('.dv-block-name')).toBeNull();
    expect(container.querySelector('img[src="x"][alt=""]:not([class]):not([loading])')).toBeNull();
    const room = container.querySelector('.shown-blocks');
    expect(room?.scrollWidth).toBe(room?.clientWidth);
  },
);

test.each(['corporate', 'midnight'])('each look of each block can be read in %s', async (theme) => {
  const blocks = Object.entries(FULL).flatMap(([type, props]) => {
    const { variants = [''] }: FlowKind = isFlowType(type) ? FLOW_BLOCKS[type] : { members: {} };
    return variants.map((variant) => ({ type, variant, props }));
  });
  const { container } = await render(ShownBlocks, { blocks, theme });
  // Headings of all levels stand here side by side.
  const { violations } = await axe.run(container, {
    rules: { 'heading-order': { enabled: false } },
  });
  expect(violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`))).toEqual(
    [],
  );
});

test('all that is described here is drawn', () => {
  expect(Object.keys(RENDERERS)).toEqual(expect.arrayContaining(Object.keys(FULL)));
});

test('what could run something is no link; files beside the lesson are found', async () => {
  const href = 'javascript:alert(1)';
  const { container } = await show(
    [
      { type: 'button', props: { text: 'Run', href, revealContent: 'hidden' } },
      { type: 'button_stack', props: { buttons: [{ text: 'Run', href }] } },
      {
        type: 'references',
        props: {
          sources: [
            { title: 'Run', url: href },
            { title: 'Word', url: 'word' },
          ],
        },
      },
      ...['card', 'inline', 'download_button'].flatMap((variant) =>
        [href, 'notes.pdf'].map((src) => ({
          type: 'attachment',
          variant,
          props: { src, filename: src },
        })),
      ),
    ],
    { resolve: () => ({ sync: '/found/notes.pdf' }) },
  );
  const links = [...container.querySelectorAll('a')].map((link) => link.getAttribute('href'));
  expect(links).toEqual(Array.from({ length: 3 }, () => '/found/notes.pdf'));
  expect(container.querySelectorAll('span.dv-button--primary')).toHaveLength(2);
});

test('a file called as somebody speaks is shown in each place of a picture', async () => {
  const image = { mode: 'asset', value: 'a.jpg', alt: 'Summer', lqip: 'b.jpg' };
  const types = {
    quote: ['c'],
    banner: ['overlay_dark', 'gradient'],
    hero_cover: [''],
    image: [''],
  };
  const { container } = await show(
    Object.entries(types).flatMap(([type, variants]) =>
      variants.map((variant) => ({ type, variant, props: { image, background_image: image } })),
    ),
    { resolve: () => ({ sync: "https://pictures.invalid/l'été (1).jpg" }) },
  );
  const shown = [...container.querySelectorAll('.dv-block, .dv-block *')]
    .map((element) => getComputedStyle(element).backgroundImage)
    .filter((background) => background.includes('url('));
  expect(shown).toHaveLength(5);
  for (const one of shown) expect(one).toContain('/l%27');
});

test('a picture that does not come says what it shows, and one that is late takes its place', async () => {
  const broken = { value: 'data:image/png;base64,AAAA', alt: 'A lost map' };
  const shown = await show([
    { type: 'image', props: { image: broken, credit: 'Ada', license: 'CC0' } },
    { type: 'image', props: { image: { ...drawn(80, 45, 'green'), alt: 'A field' } } },
    { type: 'image', props: {} },
  ]);
  await expect.element(shown.getByText('A lost map')).toBeVisible();
  await expect.element(shown.getByText('Ada · CC0')).toBeVisible();
  await expect.element(shown.getByAltText('A field')).toHaveClass('dv-image--shown');
  expect(shown.container.querySelector('.dv-image-skeleton')).toBeNull();
});

test('the way on counts down, waits for open questions, and ends with the lesson', async () => {
  const props = { text: 'Go on', delay: 0.2 };
  const next = vi.fn();
  const timed = await show([{ type: 'continue', variant: 'timer', props }], leadingTo(next));
  await expect.element(timed.getByRole('button')).toHaveTextContent('Go on · 1s');
  await expect.poll(() => next.mock.calls.length, { timeout: 3000 }).toBe(1);
  await expect.element(timed.getByRole('button')).not.toHaveTextContent('·');
  await timed.unmount();

  const held = await show(
    [{ type: 'continue', variant: 'timer', props }],
    leadingTo(next, { mayGoOn: false }),
  );
  await expect.element(held.getByRole('button')).toBeDisabled();
  await held.unmount();

  const last = await show([{ type: 'continue', props }], leadingTo(next, { hasNext: false }));
  expect(last.container.querySelector('button')).toBeNull();
  expect(next).toHaveBeenCalledTimes(1);
});

test('code is copied, and what was refused is not called copied', async () => {
  const write = vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValueOnce(new Error('no'));
  write.mockResolvedValue();
  const shown = await show([
    { type: 'code_snippet', variant: 'with_copy', props: { code: 'a\n' } },
  ]);
  await shown.getByRole('button', { name: 'Copy' }).click();
  await expect.element(shown.getByRole('button', { name: 'Copy' })).toBeVisible();
  await shown.getByRole('button', { name: 'Copy' }).click();
  await expect.element(shown.getByRole('button', { name: 'Copied' })).toBeVisible();
  await expect.element(shown.getByRole('button', { name: 'Copy' })).toBeVisible();
  expect(write).toHaveBeenLastCalledWith('a\n');
});

test('quotations, slides and large pictures go round', async () => {
  const shown = await show(
    ['quote', 'carousel'].map((type) => ({ type, variant: 'd', props: FULL[type] })),
  );
  await shown.getByRole('button', { name: 'Previous' }).first().click();
  await expect.element(shown.getByText('2 / 2')).toBeVisible();
  await shown.getByRole('button', { name: 'Next' }).first().click();
  await expect.element(shown.getByText('1 / 2')).toBeVisible();
  await shown.getByRole('button', { name: 'Previous' }).last().click();
  await expect
    .element(shown.getByRole('button', { name: 'Go to slide 3' }))
    .toHaveAttribute('aria-current', 'true');
  await shown.unmount();

  const behind = vi.fn();
  document.addEventListener('keydown', behind);
  const gallery = await show([{ type: 'gallery_grid', props: FULL['gallery_grid'] }]);
  await gallery.getByRole('button').last().click();
  const dialog = gallery.getByRole('dialog');
  await dialog.getByRole('button', { name: 'Next' }).click();
  await expect.element(dialog.getByText('A field')).toBeVisible();
  await userEvent.keyboard('{Escape}{Escape}');
  await expect.element(dialog).toBeVisible();
  expect(behind).not.toHaveBeenCalled();
  await dialog.getByRole('button', { name: 'Close' }).click();
  await expect.element(dialog).not.toBeInTheDocument();
  document.removeEventListener('keydown', behind);
});

test('what is folded opens by its title, alone unless several may', async () => {
  const items = ['One', 'Two', 'Three'].map((title, at) => ({
    title,
    content: `${title}!`,
    open: at !== 1,
  }));
  const tabs = [
    { label: 'A', content: 'First' },
    { label: 'B', content: 'Second' },
  ];
  const shown = await show([
    { type: 'accordion', props: { items } },
    { type: 'tabs', props: { tabs } },
    { type: 'process', props: FULL['process'] },
  ]);
  const two = shown.getByRole('button', { name: 'Two' });
  await two.click();
  expect(shown.container.querySelectorAll('[aria-expanded="true"]')).toHaveLength(1);
  await expect.element(shown.getByText('Two!')).toBeVisible();
  await two.click();
  expect(shown.container.querySelector('[aria-expanded="true"]')).toBeNull();

  await expect.element(shown.getByRole('tabpanel', { name: 'A' })).toHaveTextContent('First');
  await shown.getByRole('tab', { name: 'B' }).click();
  await expect.element(shown.getByRole('tabpanel', { name: 'B' })).toHaveTextContent('Second');

  await shown.getByRole('button', { name: '3 Sea' }).click();
  await expect.element(shown.getByText('It rests.')).toBeVisible();
  expect(shown.container.querySelectorAll('[aria-pressed="true"]')).toHaveLength(1);
});

test('two pictures are compared by keyboard and by hand', async () => {
  const shown = await show([
    { type: 'before_after', props: { ...FULL['before_after'], initial: 30 } },
  ]);
  const slider = shown.getByRole('slider', { name: '1950 vs 2020' });
  slider.element().focus();
  await userEvent.keyboard('{ArrowRight}{Shift>}{ArrowDown}{/Shift}');
  await expect.element(slider).toHaveAttribute('aria-valuenow', '42');
  const { left, width } = slider.element().getBoundingClientRect();
  const at = (type: string, share: number) =>
    slider
      .element()
      .dispatchEvent(new MouseEvent(type, { clientX: left + width * share, bubbles: true }));
  at('mousemove', 0.9);
  at('mousedown', 0.254);
  at('mouseleave', 0);
  at('mousemove', 0.8);
  await expect.element(slider).toHaveAttribute('aria-valuenow', '25');
});

test('small blocks follow what their lesson says', async () => {
  const { container } = await show([
    {
      type: 'hero_cover',
      variant: 'left',
      props: { shape: 'triangle', height: 'tall', parallax: 'true' },
    },
    { type: 'hero_cover', props: { shape: 'none', overlay: 'dark', width: 'full', parallax: '1' } },
    { type: 'callout', props: { kind: 'tip', title: '' } },
    { type: 'callout', props: { kind: 'question', body: 'a' } },
    { type: 'divider', variant: 'numbered', props: {} },
    { type: 'progress_marker', variant: 'other', props: FULL['progress_marker'] },
  ]);
  const [left, dark, tip, question, divider, progress] = container.querySelectorAll('.dv-block');
  const classes = (block: Element | undefined) => [...(block?.firstElementChild?.classList ?? [])];
  expect(classes(left)).toEqual(expect.arrayContaining(['dv-hero', 'hero-left', 'hero-h-tall']));
  expect(classes(left)).not.toContain('hero-parallax');
  expect(left?.querySelector('path')).not.toBeNull();
  expect(classes(dark)).toEqual(
    expect.arrayContaining(['hero-w-full', 'hero-ov-dark', 'hero-parallax']),
  );
  expect(dark?.querySelector('path')).toBeNull();
  expect(tip?.textContent.trim()).toBe('Astuce');
  expect(question?.textContent).toMatch(/^\s*Note\s+a\s*$/);
  expect(divider?.textContent.trim()).toBe('·');
  expect(classes(progress).filter((name) => name.startsWith('progress-'))).toEqual([]);
});
