import { mount, type Component } from 'svelte';
import { expect, test } from 'vitest';
import { uiKit, type UiKit } from './kit.ts';

const MISSED = /no app set it; call setUiKit\(\{ page, navigating, goto, preloadData \}\)/;

/** What a component would get. */
function ask(options?: { lazy?: boolean }): UiKit {
  let kit: UiKit | undefined;
  const probe: Component = () => {
    kit = uiKit(options);
    return {};
  };
  mount(probe, { target: document.body, context: new Map() });
  if (!kit) throw new Error('the component was not drawn');
  return kit;
}

test('without a binding a component fails at once, a lazy one when it follows the address', () => {
  expect(() => ask()).toThrow(MISSED);
  const kit = ask({ lazy: true });
  expect(() => kit.page).toThrow(MISSED);
  expect(() => kit.navigating).toThrow(MISSED);
  expect(() => kit.goto('/')).toThrow(MISSED);
});
