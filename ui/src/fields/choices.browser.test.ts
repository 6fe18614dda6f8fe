import '../styles/index.css';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import CheckField from './CheckField.svelte';
import CheckFieldGallery from './CheckField.gallery.svelte';
import ChoiceCards from './ChoiceCards.svelte';
import FilterChips from './FilterChips.svelte';
import OptionPicker from './OptionPicker.svelte';
import SegmentedControl from './SegmentedControl.svelte';
import SelectField from './SelectField.svelte';
import Switch from './Switch.svelte';

const options = [
  { value: 'a', label: 'First', text: 'One' },
  { value: 'b', label: 'Second', text: 'Two', disabled: true },
  { value: 'c', label: 'Third', text: 'Three' },
];

test('an inline select keeps its name on a phone', async () => {
  await page.viewport(480, 800);
  const { container } = await render(SelectField, { label: 'Agent', options, inline: true });
  await expect.element(page.getByRole('combobox', { name: 'Agent' })).toBeVisible();
  expect(container.querySelector('label')?.offsetWidth).toBe(1);
  await page.viewport(800, 800);
  expect(container.querySelector('label')?.offsetWidth).toBeGreaterThan(20);
});

test.each([
  { room: 480, count: 2, columns: 1 },
  { room: 800, count: 1, columns: 1 },
  { room: 800, count: 2, columns: 2 },
  { room: 800, count: 3, columns: 3 },
])('$count cards in $room px stand in $columns columns', async ({ room, count, columns }) => {
  const { container } = await render(ChoiceCards, {
    legend: 'Plan',
    name: 'plan',
    options: options.slice(0, count),
  });
  container.style.width = `${room}px`;
  const places = [...container.querySelectorAll('label')].map((card) => card.offsetLeft);
  expect(new Set(places).size).toBe(columns);
});

test('a card is chosen by a press anywhere on it', async () => {
  const cards = await render(ChoiceCards, { legend: 'Plan', name: 'plan', options });
  await cards.getByText('Three').click();
  const third = cards.getByRole('radio', { name: 'Third' });
  await expect.element(third).toBeChecked();
  await expect.element(third).toHaveAccessibleDescription('Three');
});

test('the arrow keys choose a segment and pass over one that is not available', async () => {
  const control = await render(SegmentedControl, { label: 'Order', options, value: 'a' });
  await userEvent.tab();
  await userEvent.keyboard('{ArrowRight}');
  await expect.element(control.getByRole('radio', { name: 'Third' })).toBeChecked();
});

test('a switch leaves the decision to its caller', async () => {
  const onclick = vi.fn();
  const control = await render(Switch, { checked: false, label: 'Quiet hours', onclick });
  const button = control.getByRole('switch', { name: 'Quiet hours' });
  await button.click();
  expect(onclick).toHaveBeenCalledOnce();
  await expect.element(button).not.toBeChecked();
});

test('a box for several others is mixed until it is checked', async () => {
  await render(CheckFieldGallery);
  const all = page.getByRole('checkbox', { name: 'All days' });
  await expect.element(all).toBePartiallyChecked();
  await all.click();
  await expect.element(all).toBeChecked();
  await expect.element(page.getByRole('checkbox', { name: 'Tuesday' })).toBeChecked();
  await page.getByRole('checkbox', { name: 'Monday' }).click();
  await expect.element(all).toBePartiallyChecked();
});

test('a choice that is missing says so once, until it is made', async () => {
  await render(CheckFieldGallery);
  await page.getByRole('button', { name: 'Send' }).click();
  const rules = page.getByRole('checkbox', { name: 'I have read the rules' });
  await expect.element(rules).toHaveFocus();
  await expect.element(rules).toHaveAccessibleDescription('Make a choice.');
  expect(page.getByRole('alert').elements()).toHaveLength(2);
  await rules.click();
  await page.getByText('I cannot come').click();
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument();
});

test('the hint of a check field describes it and is no part of its name', async () => {
  const field = await render(CheckField, { label: 'Letter', tag: 'New', hint: 'On Sunday' });
  const box = field.getByRole('checkbox', { name: 'Letter New' });
  await expect.element(box).toHaveAccessibleDescription('On Sunday');
  await field.getByText('On Sunday').click();
  await expect.element(box).toBeChecked();
});

test('a picker runs the option in place of its link, and Escape leads back to it', async () => {
  const run = vi.fn();
  const before = location.href;
  const picker = await render(OptionPicker, {
    label: 'Language',
    value: 'English',
    options: [
      { label: 'Français', lang: 'fr', href: '?lang=fr', run },
      { label: 'English', active: true, disabled: true, run },
    ],
  });
  const summary = picker.getByText('English').first();
  await summary.click();
  await expect.element(picker.getByRole('button', { name: 'English' })).toBeEnabled();
  await userEvent.keyboard('{Tab}{Escape}');
  await expect.element(picker.getByRole('link')).not.toBeInTheDocument();
  expect(document.activeElement?.tagName).toBe('SUMMARY');

  await userEvent.keyboard('{Enter}');
  await picker.getByRole('link', { name: 'Français' }).click();
  expect(run).toHaveBeenCalledOnce();
  expect(location.href).toBe(before);
  await expect.element(picker.getByRole('link')).not.toBeInTheDocument();
});

test('a filter chip changes its own member of the address and leaves the others', async () => {
  const kit = {
    page: { url: new URL('https://dovrane.test/x?kind=a&start=40&q=b&/delete=1') },
    navigating: null,
    goto: async () => {},
    preloadData: async () => {},
  };
  const items = ['', 'a', 'c'].map((value) => ({ value, label: `Kind ${value}` }));
  const chips = await render(FilterChips, {
    props: { name: 'kind', items, label: 'Kind' },
    context: new Map([['@dovrane/ui:kit', kit]]),
  });
  const links = chips
    .getByRole('link')
    .elements()
    .map((link) => link.getAttribute('href'));
  expect(links).toEqual(['/x?q=b', '/x?kind=a&q=b', '/x?kind=c&q=b']);
  await expect
    .element(chips.getByRole('link', { name: 'Kind a' }))
    .toHaveAttribute('aria-current', 'true');
});
