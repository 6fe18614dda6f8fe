import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Program } from '../records.ts';
import { fakePrograms } from './fakePrograms.ts';
import { ProgramEditor } from './programEditor.svelte.ts';

const START = '2027-03-01';

let service: ReturnType<typeof fakePrograms>;

beforeEach(() => {
  service = fakePrograms();
  vi.stubGlobal('window', { dovrane: service });
});
afterEach(() => void vi.unstubAllGlobals());

const open = () => new ProgramEditor({ program: service.stored, versions: [], decks: [] }, START);

function addSteps(editor: ProgramEditor) {
  editor.addTrack('milestones');
  const [track] = editor.plan.tracks;
  if (!track) throw new Error('There is no track.');
  track.name = 'Up to the race';
  track.milestones.steps = [{ label: 'Sign up', due: '2027-03-15', how: '' }];
  return track;
}
const storedSteps = () =>
  service.stored.spec.tracks.flatMap((track) => (track.method === 'milestones' ? track.items : []));

test('what is typed while a save is under way stays, and is still to be saved', async () => {
  const editor = open();
  const track = addSteps(editor);
  const { promise, resolve } = Promise.withResolvers<void>();
  service.held = promise;
  const saving = editor.save();
  await vi.waitFor(() => expect(storedSteps()).toHaveLength(1));
  const [first] = storedSteps();
  const [step] = track.milestones.steps;
  if (step) step.label = 'Sign up at last';
  resolve();
  expect(await saving).toBe(true);
  expect(editor.plan.tracks[0]?.milestones.steps[0]?.label).toBe('Sign up at last');
  expect(editor.dirty).toBe(true);

  // The step is still the same one for whoever follows it.
  expect(await editor.save()).toBe(true);
  expect(storedSteps()).toEqual([{ ...first, label: 'Sign up at last' }]);
  expect(editor.dirty).toBe(false);
});

test('a save brings the form to what is stored, and leaves a field to whoever is in it', async () => {
  const editor = open();
  const track = addSteps(editor);
  const [step] = track.milestones.steps;
  track.milestones.steps.push({ label: ' ', due: '', how: '' });
  editor.title = ' Ten kilometres ';
  await editor.save();
  expect(editor.title).toBe('Ten kilometres');
  expect(editor.plan.tracks[0]?.milestones.steps).toHaveLength(1);
  expect(editor.plan.tracks[0]?.milestones.steps[0]).toBe(step);
});

test.each([
  ['keepMine', 'Mine', 'Mine'],
  ['discardMine', 'Theirs', 'Theirs'],
] as const)(
  'two tabs: the second is refused, keeps its form, and then %s',
  async (act, shown, kept) => {
    const [one, other] = [open(), open()];
    one.plan.goal.title = 'Theirs';
    other.plan.goal.title = 'Mine';
    expect(await one.save()).toBe(true);
    expect(await other.save()).toBe(false);
    expect(service.stored.spec.goal.title).toBe('Theirs');
    expect(other).toMatchObject({ isOutdated: true, dirty: true, failure: null });
    expect(other.plan.goal.title).toBe('Mine');
    await other[act]();
    expect(other).toMatchObject({ isOutdated: false, dirty: false });
    expect([other.plan.goal.title, service.stored.spec.goal.title]).toEqual([shown, kept]);
  },
);

test('a save whose answer was lost is nobody else’s, also when the page goes on with it', async () => {
  const editor = open();
  editor.title = 'Ten kilometres';
  editor.plan.goal.title = 'Run far';
  service.held = Promise.reject(new Error('The line is gone.'));
  expect(await editor.save()).toBe(false);
  expect(service.stored.spec.goal.title).toBe('Run far');
  service.held = Promise.resolve();
  editor.plan.goal.title = 'Run further';
  expect(await editor.save()).toBe(true);
  expect(service.stored.spec.goal.title).toBe('Run further');

  editor.plan.goal.title = 'Run slowly';
  service.held = Promise.reject(new Error('The line is gone.'));
  expect(await editor.save()).toBe(false);
  editor.hear({ program: service.stored, versions: [], decks: null });
  expect(editor).toMatchObject({ dirty: false, isOutdated: false, failure: null });
});

test('what another tab has saved comes by itself while nothing is typed; an older answer never does', async () => {
  const [one, other] = [open(), open()];
  const before = service.stored;
  one.title = 'Ten kilometres';
  await one.save();
  const read = (program: Program) => ({ program, versions: [], decks: null });
  other.hear(read(service.stored));
  expect(other.title).toBe('Ten kilometres');
  other.hear(read(before));
  expect(other).toMatchObject({ title: 'Ten kilometres', dirty: false, isOutdated: false });
});

test('publishing saves first, and publishes nothing when that fails', async () => {
  const editor = open();
  editor.plan.goal.title = 'Run far';
  await editor.publish();
  expect(service.calls).toEqual([
    'programs:saveDraft',
    'programs:versions',
    'programs:publish',
    'programs:get',
    'programs:versions',
  ]);
  service.stored = { ...service.stored, summary: 'Theirs', etag: '99' };
  service.calls.length = 0;
  editor.plan.goal.title = 'Run further';
  await editor.publish();
  expect(service.calls).toEqual(['programs:saveDraft', 'programs:get']);
});

test('days move with the first one, but not while its year is still being typed', () => {
  const editor = open();
  addSteps(editor);
  for (const typed of ['0002-03-08', '20270-03-08']) editor.anchorAt(typed);
  editor.anchorAt('2027-03-08');
  expect(editor.plan.tracks[0]?.milestones.steps[0]?.due).toBe('2027-03-22');
});
