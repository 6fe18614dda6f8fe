import '../styles/index.css';
import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-svelte';
import SiteFace from './SiteFace.svelte';

const broken = 'data:image/png,none';
const sound = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>';

test('a picture that does not load gives way to the initial, until there is another one', async () => {
  const { container, rerender } = await render(SiteFace, { title: 'Harbour', capture: broken });
  const face = () => container.querySelector<HTMLElement>('[data-site-face]')?.dataset['siteFace'];
  await vi.waitFor(() => expect(face()).toBe('initial'));
  await rerender({ capture: undefined });
  await rerender({ capture: broken });
  expect(face()).toBe('initial');
  await rerender({ capture: sound });
  expect(face()).toBe('capture');
});
