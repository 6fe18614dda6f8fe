import '@dovrane/ui/styles.css';
import type { ProgramBadge as Badge } from '@dovrane/engines/goals/records.ts';
import { clearToasts, toasts } from '@dovrane/ui/toasts/toasts.svelte.ts';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { speak } from '#lib/shell/testTexts.ts';
import type {
  EnrolmentPreview,
  EnrolmentShares,
  ProgramEnrolment,
  VersionOffer,
} from '../records.ts';
import ProgramActions from './ProgramActions.svelte';
import ProgramBadge from './ProgramBadge.svelte';
import ProgramJoinSheet from './ProgramJoinSheet.svelte';

const invoke = vi.fn();
const done = vi.fn();
const said = () => toasts.items.map(({ text }) => text);
const button = (name: string) => page.getByRole('button', { name, exact: true });
const refusal = (reason: string) =>
  new BridgeError({ kind: 'conflict', message: '', details: { reason } });

const enrolment: ProgramEnrolment = {
  id: 'e',
  status: 'invited',
  goalId: null,
  program: { id: 'p', title: 'Five km', summary: null },
  session: { id: 's', title: 'Spring', isOpen: true },
  version: { number: 2 },
  offered: null,
  resources: [],
};
const followers = [{ userId: 'ann', name: 'Ann' }];
const badge: Badge = {
  enrolmentId: 'e',
  title: 'Five km',
  status: 'active',
  version: 1,
  offered: 2,
  cadenceEvents: [],
};

beforeAll(() => speak('en'));
beforeEach(() => {
  vi.resetAllMocks();
  clearToasts();
  window.dovrane = { invoke, on: () => () => {}, platform: 'web' } as unknown as Bridge;
});

test('an invitation is accepted once its first reading is a number; what was chosen stays', async () => {
  const preview: EnrolmentPreview = {
    enrolment,
    startsOn: '2027-01-04',
    tracks: [
      {
        key: 'w',
        name: 'Weight',
        method: 'measure',
        settings: { unit: 'kg', better: 'down', rhythm: { every: 'day' } },
        items: [],
      },
    ],
    decks: [],
    resources: [],
    followers,
  };
  await render(ProgramJoinSheet, {
    data: { enrolment, preview, followers },
    onAccepted: done,
    onDeclined: done,
    onClose: () => {},
  });
  const weight = page.getByRole('textbox', { name: 'Weight (Kilograms)' });
  await page.getByRole('radio', { name: 'Everything' }).click();
  await weight.fill('heavy');
  await button('Accept').click();
  await expect.element(page.getByRole('alert')).toHaveTextContent('Weight: write a number.');
  await expect.element(weight).toHaveFocus();
  expect(invoke).not.toHaveBeenCalled();

  await weight.fill('72.5');
  invoke.mockRejectedValueOnce(refusal('full'));
  await button('Accept').click();
  await expect.element(page.getByRole('alert')).toHaveTextContent('This session is full.');
  invoke.mockResolvedValueOnce({ ...enrolment, status: 'active' });
  await button('Accept').click();
  await expect.poll(() => done.mock.calls.length).toBe(1);
  expect(invoke).toHaveBeenLastCalledWith('programEnrolments:accept', {
    enrolmentId: 'e',
    baseline: [{ trackKey: 'w', value: 72.5 }],
    shares: [{ userId: 'ann', scope: 'all', trackKeys: [], level: 'progress' }],
  });
});

test('of a new version, one’s own track is kept where it was adjusted, until one chooses otherwise', async () => {
  const about = { itemKey: null, deckKey: null, kind: 'track_changed' } as const;
  const offer: VersionOffer = {
    enrolmentId: 'e',
    from: { number: 1 },
    to: { number: 2 },
    changes: [
      { ...about, trackKey: 'run', name: 'Running', adjusted: true },
      { ...about, trackKey: 'w', name: 'Weight', adjusted: true },
      { ...about, trackKey: 'sleep', name: 'Sleep' },
    ],
  };
  await render(ProgramBadge, { program: badge, onVersion: done });
  const banner = button('See what version 2 changes');
  invoke.mockRejectedValueOnce(refusal(''));
  await banner.click();
  await expect.poll(said).toHaveLength(1);
  clearToasts();

  invoke.mockResolvedValueOnce(offer);
  await banner.click();
  const running = page.getByRole('group', { name: 'Which version of “Running”?' });
  await expect.element(running.getByRole('radio', { name: 'Keep mine' })).toBeChecked();
  await running.getByRole('radio', { name: 'Take the new one' }).click();
  // A newer one comes before the answer: it is read first, and what was chosen holds for it too.
  const calm = { ...about, trackKey: 'calm', name: 'Calm', adjusted: true };
  const newer = { ...offer, to: { number: 3 }, changes: [...offer.changes, calm] };
  invoke.mockRejectedValueOnce(refusal('offer_changed')).mockResolvedValueOnce(newer);
  await button('Take version 2').click();
  await expect.element(page.getByText(/^Version 3 has come/)).toBeVisible();
  await expect.element(running.getByRole('radio', { name: 'Take the new one' })).toBeChecked();
  invoke.mockResolvedValueOnce(enrolment);
  await button('Take version 3').click();
  await expect.poll(said).toEqual(['You now follow version 2.']);
  expect(invoke).toHaveBeenLastCalledWith('programEnrolments:acceptVersion', {
    enrolmentId: 'e',
    version: 3,
    keepMine: ['w', 'calm'],
  });
  expect(done).toHaveBeenCalledWith(enrolment, true);
  await expect.element(banner).toHaveFocus();
});

test('followers see what is chosen for them, and those who leave take it back if they like', async () => {
  const shares: EnrolmentShares = {
    followers,
    tracks: [
      { key: 'run', name: 'Running' },
      { key: 'w', name: 'Weight' },
    ],
    shares: [{ userId: 'ann', scope: 'tracks', trackKeys: ['w'], level: 'log' }],
  };
  await render(ProgramActions, { program: badge, resources: [], onLeft: done });
  invoke.mockResolvedValueOnce(shares);
  await button('Sharing').click();
  const ann = page.getByRole('group', { name: 'Ann' });
  await expect.element(ann.getByRole('checkbox', { name: 'Weight' })).toBeChecked();
  await ann.getByRole('radio', { name: 'Nothing' }).click();
  expect(ann.getByRole('checkbox').elements()).toHaveLength(0);
  expect(ann.getByRole('radio').elements()).toHaveLength(3);
  await ann.getByRole('radio', { name: 'Some tracks' }).click();
  await ann.getByRole('checkbox', { name: 'Running' }).click();
  invoke.mockResolvedValueOnce(enrolment);
  await button('Save').click();
  await expect.poll(said).toEqual(['Your choice is saved.']);
  expect(invoke).toHaveBeenLastCalledWith('programEnrolments:setShares', {
    enrolmentId: 'e',
    shares: [{ userId: 'ann', scope: 'tracks', trackKeys: ['run', 'w'], level: 'log' }],
  });

  await button('Leave the programme').click();
  await page.getByRole('checkbox').click();
  invoke.mockRejectedValueOnce(refusal(''));
  await button('Leave').click();
  await expect.element(page.getByRole('alert')).toBeVisible();
  await expect.element(page.getByRole('checkbox')).toBeChecked();
  invoke.mockResolvedValueOnce(enrolment);
  await button('Leave').click();
  await expect.poll(() => done.mock.calls.length).toBe(1);
  expect(invoke).toHaveBeenLastCalledWith('programEnrolments:leave', {
    enrolmentId: 'e',
    withdraw: true,
  });
});

test('who has left a programme shares nothing and answers no version', async () => {
  const program = { ...badge, status: 'left' } as const;
  await render(ProgramActions, { program, resources: [], onLeft: done });
  await render(ProgramBadge, { program, onVersion: done });
  await expect.element(page.getByText('left', { exact: true })).toBeVisible();
  expect(page.getByRole('button').elements()).toHaveLength(0);
});
