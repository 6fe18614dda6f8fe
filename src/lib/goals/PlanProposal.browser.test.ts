import '@dovrane/ui/styles.css';
import { PROPOSAL_ANSWERED, PROPOSAL_STALE } from '@dovrane/engines/goals/contract.ts';
import type { PendingProposal, PersonalGoal } from '@dovrane/engines/goals/records.ts';
import { clearToasts, toasts } from '@dovrane/ui/toasts/toasts.svelte.ts';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { speak } from '#lib/shell/testTexts.ts';
import PlanProposal from './PlanProposal.svelte';

const invoke = vi.fn();
const onGone = vi.fn();
const accept = page.getByRole('button', { name: 'Accept' });
const decline = page.getByRole('button', { name: 'Decline' });

const proposal = (id: string): PendingProposal => ({
  stale: false,
  proposal: {
    id,
    sentence: `Sentence ${id}`,
    changes: [
      {
        kind: 'week',
        trackId: 'runs',
        week: '2027-W03',
        before: { km: 20, sessions: 3 },
        after: { km: 16.5, sessions: 3 },
      },
      { kind: 'item', trackId: 'gone', itemId: 'a', before: { how: 'Slow' }, after: {} },
      { kind: 'rhythm', trackId: 'runs', before: {}, after: {} },
    ],
  },
});
const runs = { id: 'runs', goalId: 'g', name: 'Runs', method: 'train', settings: {}, items: [] };
const goal = (pendingProposal: PendingProposal | null) =>
  ({ id: 'g', title: 'Ten km', tracks: [runs], pendingProposal }) as unknown as PersonalGoal;

/** After an answer the page reads the goal again, and finds this. */
async function open(next: PendingProposal | null) {
  const onAnswered = vi.fn(() => view.rerender({ goal: goal(next) }));
  const view = await render(PlanProposal, { goal: goal(proposal('one')), onAnswered, onGone });
  return onAnswered;
}
const refuse = (reason: string) =>
  invoke.mockResolvedValue({
    ok: false,
    error: { kind: 'conflict', message: '', details: { reason } },
  });
const said = () => toasts.items.map(({ text }) => text);

beforeAll(() => speak('en'));
beforeEach(() => {
  vi.clearAllMocks();
  clearToasts();
  invoke.mockResolvedValue({ ok: true, data: {} });
  window.dovrane = { invoke, on: () => () => {}, platform: 'web' } as unknown as Bridge;
});

test('what it was and what it becomes stand side by side, until it is accepted', async () => {
  const onAnswered = await open(null);
  const lines = page.getByRole('list', { name: 'Proposed changes' }).getByRole('listitem');
  await expect.element(lines.nth(0)).toHaveTextContent('Runs, week of 18 Jan Kilometres 20 16.5');
  await expect.element(lines.nth(1)).toHaveTextContent('Plan How Slow none');
  expect(lines.elements()).toHaveLength(2);
  await accept.click();
  await expect.poll(() => onGone.mock.calls.length).toBe(1);
  expect(onAnswered).toHaveBeenCalledWith('accepted');
  expect(invoke).toHaveBeenCalledWith('planProposals:accept', { proposalId: 'one' });
  expect(said()).toEqual(['The plan is changed.']);
});

test('one that no longer fits can only be declined, and nobody is asked for that', async () => {
  const onAnswered = await open(null);
  refuse(PROPOSAL_STALE);
  await accept.click();
  await expect.element(decline).toHaveFocus();
  expect(accept.elements()).toHaveLength(0);
  await decline.click();
  await expect.poll(() => onGone.mock.calls.length).toBe(1);
  expect(invoke).toHaveBeenCalledOnce();
  expect(onAnswered).toHaveBeenCalledWith('declined');
});

test('answered elsewhere, it gives way to the next one, or says so', async () => {
  await open(proposal('two'));
  refuse(PROPOSAL_ANSWERED);
  await accept.click();
  await expect.element(page.getByText('Sentence two')).toBeVisible();
  await expect
    .element(page.getByText('The earlier proposal was answered elsewhere. This is the new one.'))
    .toBeVisible();
  expect([said(), onGone.mock.calls]).toEqual([[], []]);
});

test.each([
  ['none', null],
  ['still the same', proposal('one')],
])('answered elsewhere, and the page then has %s', async (_, next) => {
  await open(next);
  refuse(PROPOSAL_ANSWERED);
  await decline.click();
  await expect.poll(() => onGone.mock.calls.length).toBe(1);
  expect(said()).toEqual(['The proposal was already answered elsewhere.']);
  await expect.element(decline).not.toBeInTheDocument();
});

test('a failure leaves it as it was', async () => {
  await open(null);
  refuse('');
  await accept.click();
  await expect.poll(said).toEqual(['Your answer couldn’t be saved. Try again.']);
  await expect.element(accept).toBeEnabled();
});
