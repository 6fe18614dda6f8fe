import '../styles/index.css';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import EntryView from '../gallery/EntryView.svelte';
import MonthPickerGallery from './MonthPicker.gallery.svelte';
import Stepper from './Stepper.svelte';

const words = { label: 'Weight', less: 'Less', more: 'More' };

test('a stepper counts with keys and buttons, between its bounds', async () => {
  const onchange = vi.fn();
  const stepper = await render(Stepper, {
    ...words,
    value: 2,
    min: 0,
    max: 3,
    unit: 'kg',
    onchange,
  });
  const number = stepper.getByRole('spinbutton', { name: 'Weight' });
  await stepper.getByRole('button', { name: 'More' }).click();
  await expect.element(number).toHaveAttribute('aria-valuetext', '3 kg');
  await expect.element(stepper.getByRole('button', { name: 'More' })).toBeDisabled();

  number.element().focus();
  await userEvent.keyboard('{ArrowUp}{End}');
  expect(onchange.mock.calls).toEqual([[3]]);
  await userEvent.keyboard('{ArrowLeft}{Home}');
  expect(onchange.mock.calls).toEqual([[3], [2], [0]]);
});

test('a stepper that is not available changes nothing', async () => {
  const onchange = vi.fn();
  const stepper = await render(Stepper, { ...words, disabled: true, onchange });
  stepper.getByRole('spinbutton').element().focus();
  await userEvent.keyboard('{ArrowUp}{Tab}{Enter}{Tab}{Enter}');
  expect(onchange).not.toHaveBeenCalled();
});

describe('a month', () => {
  const day = () => document.activeElement?.getAttribute('href')?.split('day=')[1];

  beforeEach(async () => {
    const load = async () => ({ default: MonthPickerGallery });
    await render(EntryView, { entry: { name: 'Month', family: 'fields', load } });
    await page.getByRole('link', { name: 'Next month' }).click();
    await page.getByRole('link', { name: 'Previous month' }).click();
  });

  test.each([
    ['{ArrowRight}', '2031-05-15'],
    ['{ArrowUp}', '2031-05-07'],
    ['{End}', '2031-05-18'],
    ['{Home}{ArrowLeft}', '2031-05-11'],
    ['{ArrowUp}{ArrowUp}{ArrowUp}{ArrowUp}', '2031-04-30'],
    ['{Shift>}{Tab}{/Shift}{Tab}', '2031-05-14'],
  ])('%s leads from the chosen day to %s', async (keys, expected) => {
    await userEvent.tab();
    await userEvent.keyboard(`{Tab}${keys}`);
    expect(day()).toBe(expected);
  });

  test('is turned by a key, and the focus goes along', async () => {
    await userEvent.tab();
    await userEvent.keyboard('{Tab}{PageDown}');
    await expect.element(page.getByRole('grid', { name: 'June 2031' })).toBeVisible();
    expect(day()).toBe('2031-06-01');
  });
});
