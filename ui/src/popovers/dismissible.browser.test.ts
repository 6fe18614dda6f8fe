/*
 * Opens real layers on a real page and checks which of them Escape and a press outside close,
 * reading the calls of a mocked `close`. The open layers are kept in one list for the whole page,
 * so each is destroyed after its test; one left behind could take Escape in the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { dismissible } from './dismissible.ts';

const ends: (() => void)[] = [];

afterEach(() => {
  for (const end of ends.splice(0)) end();
  document.body.replaceChildren();
});

/** A layer that is open, and what closes it. */
function layer(open = true) {
  const element = document.createElement('div');
  element.innerHTML = '<input>';
  document.body.append(element);
  const close = vi.fn();
  const behaviour = dismissible(element, open ? close : null);
  ends.push(behaviour.destroy);
  return { element, close, ...behaviour };
}

const frame = () => new Promise((done) => requestAnimationFrame(done));
const press = (at: Element) => at.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));

beforeEach(frame);

test('Escape closes the newest open layer alone', async () => {
  const below = layer();
  const above = layer();
  const closed = layer(false);
  const others = vi.fn();
  document.body.addEventListener('keydown', others, { once: true });

  await userEvent.keyboard('{Escape}');
  expect(above.close).toHaveBeenCalledOnce();
  // The mock only records its call, so the layer is taken off the list here. Otherwise the second
  // Escape would go to `above` again.
  above.update(null);
  await userEvent.keyboard('{Escape}');
  expect(below.close).toHaveBeenCalledOnce();
  expect(closed.close).not.toHaveBeenCalled();
  expect(others).not.toHaveBeenCalled();
});

test('a press outside closes each layer, the press that opened one does not', async () => {
  const first = layer();
  const second = layer();
  press(document.body);
  expect(first.close).not.toHaveBeenCalled();

  // A layer listens for presses from the next frame on. This callback is queued after those of
  // both layers, so both listen once it has run.
  await frame();
  press(first.element);
  expect(first.close).not.toHaveBeenCalled();
  expect(second.close).toHaveBeenCalledOnce();
  press(document.body);
  expect(first.close).toHaveBeenCalledOnce();
});

test('Escape is left to a dialog that it is pressed in, and to a menu above the layer', async () => {
  const { element, close } = layer();
  const dialog = document.createElement('dialog');
  dialog.innerHTML = '<input>';
  element.after(dialog);
  dialog.showModal();
  // `showModal` has moved the focus into the dialog, so the key is pressed there and the browser
  // closes the dialog.
  await userEvent.keyboard('{Escape}');
  expect(close).not.toHaveBeenCalled();
  expect(dialog.open).toBe(false);

  const menu = document.createElement('div');
  menu.popover = 'auto';
  // That the menu stands inside the layer changes nothing: Escape is left to it because it does
  // not contain the layer.
  element.append(menu);
  menu.showPopover();
  await userEvent.keyboard('{Escape}');
  expect(close).not.toHaveBeenCalled();
  expect(menu.matches(':popover-open')).toBe(false);
});
