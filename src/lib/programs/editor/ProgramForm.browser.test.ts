import '@dovrane/ui/styles.css';
import type { ProgramSpec } from '@dovrane/engines/goals/programSpec.ts';
import { beforeAll, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { speak } from '#lib/shell/testTexts.ts';
import ProgramEditorPage from '../ProgramEditorPage.svelte';
import { fakePrograms } from './fakePrograms.ts';

vi.mock('$app/navigation', () => ({ goto: vi.fn(), beforeNavigate: vi.fn() }));
vi.mock('$app/state', () => ({ page: { data: { zone: 'UTC' } }, navigating: { to: null } }));

beforeAll(() => speak('en'));

const deck = { cardCount: 12, mine: true, campaignId: null };

async function open(spec?: Partial<ProgramSpec>) {
  const service = fakePrograms(spec);
  window.dovrane = { ...service, on: () => () => {}, platform: 'web' } as unknown as Bridge;
  const none = { versions: [], sessions: [], failure: null };
  const decks = [
    { ...deck, id: 'names', name: 'Muscles' },
    { ...deck, id: 'taken', name: 'Of a campaign', campaignId: 'campaign' },
  ];
  const artifacts = [{ artifactId: 'guide', title: 'First runs' }];
  const data = { id: 'run', program: service.stored, decks, artifacts, ...none };
  await render(ProgramEditorPage, { data } as never);
  return service;
}

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
const field = (name: string) => page.getByRole('textbox', { name, exact: true });

async function addTrack(method: string) {
  await page.getByLabelText('New track').selectOptions(method);
  await button('Add the track').click();
  await expect.element(field('Name of the track').last()).toHaveFocus();
}

test('a plan is written by keyboard, and saved as its days count from the start', async () => {
  const service = await open();
  await addTrack('Training');
  await userEvent.keyboard('Running');
  await field('Kilometres of week 1').fill('301');
  await expect.element(page.getByText(/at most 300 kilometres/)).toBeVisible();
  await expect.element(button('Save')).toBeDisabled();
  await field('Kilometres of week 1').fill('7.5');
  await button('Add a week').click();
  await expect.element(field('Kilometres of week 2')).toHaveFocus();
  await expect.element(field('Kilometres of week 2')).toHaveValue('7.5');
  await button('Add a kind').click();
  await userEvent.keyboard('Easy run');

  await addTrack('Cards');
  await userEvent.keyboard('Anatomy');
  await expect
    .element(page.getByRole('checkbox', { name: 'Of a campaign' }))
    .not.toBeInTheDocument();
  await page.getByRole('checkbox', { name: 'Muscles' }).click();
  await button('Move “Anatomy” up').click();
  await expect.element(button('Move “Anatomy” up')).toBeDisabled();
  await expect.element(button('Move “Anatomy” down')).toHaveFocus();

  await page.getByLabelText('Document of the library').selectOptions('First runs');
  await button('Add the document').click();
  await button('Save').click();
  await vi.waitFor(() => expect(service.stored.spec.tracks).toHaveLength(2));
  expect(service.stored.spec).toMatchObject({
    tracks: [
      { name: 'Anatomy', method: 'memorize' },
      {
        name: 'Running',
        settings: {
          weeks: [
            { week: 0, km: 7.5, sessions: 0 },
            { week: 1, km: 7.5, sessions: 0 },
          ],
        },
        items: [{ label: 'Easy run' }],
      },
    ],
    decks: [{ deckId: 'names', name: 'Muscles' }],
    resources: [{ artifactId: 'guide', title: 'First runs' }],
  });
});

test('steps say how far from the start they are; a deck that is gone can only be taken out', async () => {
  await open({
    tracks: [
      {
        key: 't1',
        name: 'Up to the race',
        method: 'milestones',
        items: [{ key: 's1', label: 'Sign up', planned: { dueDay: 14 } }],
      },
      { key: 't2', name: 'Cards', method: 'memorize', items: [{ key: 'i1', deckKey: 'k1' }] },
    ],
    decks: [{ key: 'k1', deckId: 'gone', name: 'Old words' }],
  });
  await expect.element(page.getByText('Sign up · 14 days after the start')).toBeVisible();
  await button('Remove the deck Old words').click();
  await expect.element(page.getByText('Choose at least one deck.')).toBeVisible();
});
