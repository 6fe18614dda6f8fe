import '../styles/index.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import ActionBar from '../acts/ActionBar.svelte';
import { fillActs } from '../acts/colourActs.ts';
import ColorField from './ColorField.svelte';
import CustomColour from './CustomColour.svelte';
import { formatHexColour, parseHexColour } from './hexColour.ts';

const { keyboard } = userEvent;
const words = { fieldLabel: 'Colour', pickLabel: 'Pick a colour', applyLabel: 'Apply' };
const field = page.getByLabelText('Colour', { exact: true });
const apply = page.getByRole('button', { name: 'Apply' });
const onpick = vi.fn();

beforeEach(() => onpick.mockClear());

test('stored colours and those of a field', () => {
  expect(['#A1B2C3', '#abc', ''].map((text) => parseHexColour(text))).toEqual([
    '#a1b2c3',
    null,
    null,
  ]);
  expect(parseHexColour('', '#000000')).toBe('#000000');
  expect([null, '#ffffff', '#FFFFFF'].map((colour) => formatHexColour(colour, '#ffffff'))).toEqual([
    '',
    '',
    '#FFFFFF',
  ]);
});

test('the picker follows the text while it is a colour, and no colour is a choice', async () => {
  await render(ColorField, {
    label: 'Colour',
    pickLabel: 'Pick',
    none: 'No colour',
    value: '#AD3220',
  });
  const picker = page.getByLabelText('Pick');
  await userEvent.fill(field, '#12');
  await expect.element(picker).toHaveValue('#ad3220');
  await userEvent.fill(picker, '#20633f');
  await expect.element(field).toHaveValue('#20633F');
  await page.getByRole('button', { name: 'No colour' }).click();
  await expect.element(field).toHaveValue('');
  await expect.element(page.getByRole('button', { name: 'No colour' })).not.toBeInTheDocument();
});

test('a colour of one’s own is applied when it is another one, and forgotten otherwise', async () => {
  await render(CustomColour, {
    ...words,
    label: 'Fill',
    value: '#ff0000',
    none: 'No fill',
    onpick,
  });
  const trigger = page.getByRole('button', { name: 'Fill', exact: true });
  await trigger.click();
  for (const draft of ['#FF0000', '#ff0000', '#ff00']) {
    await userEvent.fill(field, draft);
    await expect.element(apply).toBeDisabled();
  }
  await keyboard('{Escape}');
  await expect.element(trigger).toHaveFocus();
  await trigger.click();
  await expect.element(field).toHaveValue('#FF0000');

  await userEvent.fill(field, '#00ff00');
  await keyboard('{Enter}');
  expect(onpick).toHaveBeenLastCalledWith('#00FF00');
  await expect.element(apply).not.toBeInTheDocument();
  await trigger.click();
  await userEvent.clear(field);
  await apply.click();
  expect(onpick).toHaveBeenLastCalledWith('');
});

test('in the menu of an act the form has its keys to itself', async () => {
  await page.viewport(1000, 600);
  const fill = { value: '#ff0000', set: onpick };
  const labels = { label: 'Fill', none: 'No fill', custom: { ...words, label: 'Another colour' } };
  await render(ActionBar, { actions: fillActs(fill, [], labels), menuLabel: 'More' });
  await page.getByRole('button', { name: 'Fill' }).click();
  await expect.element(page.getByRole('menu')).toBeVisible();
  await keyboard('{End}{Enter}');
  await field.click();
  await keyboard('{Home}{Escape}');
  await expect.element(page.getByRole('menuitem', { name: 'Another colour' })).toHaveFocus();

  await keyboard('{Enter}');
  await userEvent.fill(field, '#00ff00');
  await apply.click();
  expect(onpick).toHaveBeenCalledExactlyOnceWith('#00FF00');
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument();
});
