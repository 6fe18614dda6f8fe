import '@dovrane/ui/styles.css';
import type { GoalTrack, PersonalGoal } from '@dovrane/engines/goals/records.ts';
import { createRawSnippet } from 'svelte';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { SAMPLE_TODAY, sampleGoal } from './sampleTracks.ts';
import TrackArea from './TrackArea.svelte';

const invoke = vi.fn<(channel: string, payload: Record<string, unknown>) => Promise<unknown>>();
const told = {
  onDetail: vi.fn(),
  onPlan: vi.fn(),
  onReplan: vi.fn(),
  onTrack: vi.fn(),
  onTrackRemoved: vi.fn(),
  onEntryRemoved: vi.fn(),
  onLogged: vi.fn(),
  onItemsChanged: vi.fn(),
  onItemRemoved: vi.fn(),
};

beforeAll(() => speak('en'));
beforeEach(() => {
  vi.resetAllMocks();
  invoke.mockImplementation(async (_, sent) => ({ ok: true, data: sent }));
  window.dovrane = { invoke, on: () => () => {}, platform: 'web' } as unknown as Bridge;
});

const sheet = createRawSnippet<[{ track: GoalTrack; itemId?: string | undefined }]>((logging) => ({
  render: () => `<p>Sheet for ${logging().track.name} ${logging().itemId ?? ''}</p>`,
}));
const show = (goal: PersonalGoal) =>
  render(TrackArea, {
    ...told,
    goal,
    today: SAMPLE_TODAY,
    decks: { ok: true, value: [{ id: 'deck-1', name: 'French' }] },
    entriesOf: () => [],
    sheet,
  });
const one = (method: GoalTrack['method'], ...others: GoalTrack['method'][]) => ({
  ...sampleGoal,
  tracks: (sampleGoal.tracks ?? []).filter((track) => [method, ...others].includes(track.method)),
});
const empty = { ...sampleGoal, tracks: [] };
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
const field = (name: string) => page.getByRole('textbox', { name, exact: true });
const lastSent = () => invoke.mock.lastCall;

test.each([
  [
    'Training',
    async () => {
      await field('Kinds of sessions, with commas between them').fill('Easy, Long');
      await button('Add instructions').click();
      await userEvent.keyboard('Slowly');
    },
    { items: [{ label: 'Easy', planned: { how: 'Slowly' } }, { label: 'Long' }] },
  ],
  [
    'Habit',
    async () => {
      await page.getByRole('radio', { name: 'Some days' }).click({ force: true });
      await page.getByRole('checkbox', { name: 'Friday' }).click({ force: true });
      await page.getByRole('checkbox', { name: 'Monday' }).click({ force: true });
      await field('How often on a day').fill('2');
    },
    {
      settings: { rhythm: { every: 'days', days: [1, 5] }, quota: 2 },
      target: { regularity: 0.8 },
    },
  ],
  [
    'Measure',
    async () => {
      await page.getByLabelText('Unit').selectOptions('Blood pressure (mmHg)');
      await page.getByRole('radio', { name: 'Down' }).click({ force: true });
      const goal = page.getByRole('group', { name: 'To be reached' });
      await goal.getByLabelText('Systolic').fill('120');
      await expect.element(button('Create')).toBeDisabled();
      await goal.getByLabelText('Diastolic').fill('80');
    },
    { settings: { unit: 'mmHg', better: 'down' }, target: { value: 120, value2: 80 } },
  ],
  [
    'Steps',
    async () => {
      await field('Step 1').fill('Sign up');
      await page.getByLabelText('Day of step 1').fill('2027-03-09');
      await expect.element(page.getByText('A step can’t be planned before today.')).toBeVisible();
      await page.getByLabelText('Day of step 1').fill('2027-03-10');
      await button('Add a step').click();
      await expect.element(field('Step 2')).toHaveFocus();
      await button('Remove step 2').click();
      await expect.element(field('Step 1')).toHaveFocus();
    },
    { items: [{ label: 'Sign up', planned: { due: '2027-03-10' } }] },
  ],
  [
    'Repertoire',
    async () => {
      await field('Pieces, one a line').fill('Prelude\nNocturne');
      await page.getByLabelText('Rusty after').selectOptions('14 days without practice');
    },
    { settings: { keepDays: 14 }, items: [{ label: 'Prelude' }, { label: 'Nocturne' }] },
  ],
  ['Cards', () => page.getByRole('checkbox', { name: 'French' }).click(), { deckIds: ['deck-1'] }],
])('a goal is followed in a new way: %s', async (method, fill, body) => {
  await show(empty);
  await button('Add a track').click();
  await expect.element(page.getByRole('radio').first()).toHaveFocus();
  await expect.element(button('Create')).toBeDisabled();
  await page.getByRole('radio', { name: method }).click();
  await field('Name').fill(' Mine ');
  await fill();
  await button('Create').click();
  await expect.poll(lastSent).toEqual(['goalTracks:create', expect.anything()]);
  expect(lastSent()?.[1]).toEqual({
    goalId: 'goal',
    name: 'Mine',
    method: expect.any(String),
    ...body,
  });
  expect(told.onTrack).toHaveBeenCalledOnce();
  await expect.element(button('Add a track')).toHaveFocus();
});

test('what was refused because midnight has passed is said until the form changes', async () => {
  await show(empty);
  await button('Add a track').click();
  await page.getByRole('radio', { name: 'Steps' }).click();
  await field('Name').fill('Race');
  await field('Step 1').fill('Sign up');
  await page.getByLabelText('Day of step 1').fill(SAMPLE_TODAY);
  invoke.mockResolvedValue({
    ok: false,
    error: { kind: 'invalid', message: '', details: { reason: 'plan_before_today' } },
  });
  await button('Create').click();
  const line = page.getByRole('alert').filter({ hasText: 'A step can’t be planned before today.' });
  await expect.element(line).toBeVisible();
  await page.getByLabelText('Day of step 1').fill('2027-03-11');
  await expect.element(line).not.toBeInTheDocument();
});

test('a track is removed with what was logged for it, and the focus goes on', async () => {
  await show(one('habit', 'measure'));
  await button('Details of “Stretching”').click();
  expect(told.onDetail).toHaveBeenCalledOnce();
  invoke.mockResolvedValueOnce({ ok: true, data: Array.from({ length: 100 }) });
  await button('Remove this track').click();
  await expect.element(page.getByText('At least 100 logged days go as well.')).toBeVisible();
  await userEvent.keyboard('{Escape}');
  await expect.element(button('Remove this track')).toHaveFocus();

  invoke.mockRejectedValueOnce(new Error('The line is down.'));
  await button('Remove this track').click();
  await expect.element(page.getByText(/^Everything that you have logged/)).toBeVisible();
  await button('Remove the track').click();
  await expect.poll(() => told.onTrackRemoved.mock.calls).toEqual([['habit']]);
  expect(lastSent()).toEqual(['goalTracks:remove', { trackId: 'habit' }]);
  await expect.element(button('Details of “Stretching”')).toHaveFocus();
});

test('a step is changed by what is new, added, reached, and taken out', async () => {
  await show(one('milestones'));
  await button('Details of “Up to the race”').click();
  await button('Change: Buy shoes').click();
  await expect.element(field('Step')).toHaveFocus();
  await field('Step').fill('Buy good shoes');
  invoke.mockRejectedValueOnce(new Error('The line is down.'));
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByText('The step could not be changed. Try again.')).toBeVisible();
  await userEvent.keyboard('{Enter}');
  // Its day is over, and stays as it is.
  await expect.poll(() => told.onItemsChanged.mock.calls.length).toBe(1);
  expect(lastSent()).toEqual([
    'goalTracks:updateItem',
    { itemId: 'buy-shoes', label: 'Buy good shoes' },
  ]);
  await expect.element(button('Change: Buy shoes')).toHaveFocus();

  await button('Add').click();
  await field('Step').fill('Rest');
  await page.getByLabelText('Day', { exact: true }).fill('2027-03-09');
  await expect.element(button('Add the step')).toBeDisabled();
  await page.getByLabelText('Day', { exact: true }).fill('2027-03-12');
  await button('Add the step').click();
  const step = { trackId: 'milestones', label: 'Rest', planned: { due: '2027-03-12' } };
  await expect.poll(lastSent).toEqual(['goalTracks:addItem', step]);

  await button('Step reached: Buy shoes').click();
  await expect.element(page.getByText('Sheet for Up to the race buy-shoes')).toBeVisible();

  await button('Change: Buy shoes').click();
  await button('Remove').click();
  await button('Remove the step').click();
  await expect.poll(() => told.onItemRemoved.mock.calls).toEqual([['milestones', 'buy-shoes']]);
  await expect.element(button('Add')).toHaveFocus();
});

test('one list of instructions is open at a time, and this week has its focus in it', async () => {
  await show(one('train', 'repertoire'));
  await button('Details of “Pieces for the concert”').click();
  await expect.element(page.getByText('to practise again', { exact: true })).toBeVisible();
  expect(page.getByRole('listitem').filter({ hasText: 'Fantasy' }).elements()).toHaveLength(0);
  await button('Details of “Running”').click();
  const [training, pieces] = [
    button('Change the instructions').first(),
    button('Change the instructions').last(),
  ];
  await training.click();
  await expect.element(field('Focus of this week')).toHaveFocus();
  await expect.element(pieces).toBeDisabled();
  await field('Focus of this week').fill('Hills');
  await userEvent.keyboard('{Enter}');
  await expect.poll(lastSent).toEqual(['goalTracks:update', expect.anything()]);
  expect(lastSent()?.[1]).toHaveProperty('settings.weeks.length', 10);
  const week = { week: '2027-W10', km: 16, sessions: 3, focus: 'Hills' };
  expect(lastSent()?.[1]).toHaveProperty('settings.weeks.3', week);
  await expect.element(training).toHaveFocus();

  await pieces.click();
  await expect.element(field('How: Fantasy')).toBeVisible();
  await userEvent.keyboard('{Escape}');
  await expect.element(pieces).toHaveFocus();
  await button('Show all 7 pieces').click();
  await expect.element(button('Show fewer')).toHaveAttribute('aria-expanded', 'true');
});
