import { expect, test } from 'vitest';
import { leftAsTheyAre, versionChanges } from './changes.ts';
import {
  isOfKind,
  type HeldItem,
  type HeldPlan,
  type HeldTrack,
  type VersionPlan,
  type VersionTrack,
} from './plans.ts';
import { beginVersion, takeVersion } from './takeVersion.ts';

/** The same numbers for the same seed. */
function dice(seed: number) {
  let state = seed;
  const below = (most: number) => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return Math.floor((state / 2 ** 32) * most);
  };
  return {
    below,
    maybe: (chance: number) => below(100) < chance,
    pick: <Thing>(things: readonly Thing[]) => things[below(things.length)],
  };
}
type Dice = ReturnType<typeof dice>;

const METHODS = { a: 'milestones', b: 'habit', c: 'repertoire', d: 'train', e: 'measure' } as const;
const STEPS = ['1', '2', '3', '4'];

/** Few words, so that versions often go back to what an earlier one said. */
function randomVersion({ below, maybe, pick }: Dice): VersionPlan {
  const tracks = Object.entries(METHODS).flatMap(([key, method]): VersionTrack | [] =>
    maybe(30)
      ? []
      : {
          key,
          name: `${key} ${below(2)}`,
          method,
          settings: method === 'measure' ? { unit: pick(['kg', 'cm']) } : { level: below(2) },
          items: STEPS.filter(() => method !== 'measure' && maybe(60)).map((step) => ({
            key: step,
            label: `${step} ${below(2)}`,
            planned: { due: `2027-01-0${1 + below(2)}` },
          })),
        },
  );
  const goal = { title: `Goal ${below(2)}`, category: 'health', deadline: null } as const;
  return { goal, tracks };
}

let made = 0;
const own = (): HeldItem => ({
  id: `id ${(made += 1)}`,
  key: null,
  label: 'mine',
  planned: {},
  hidden: false,
  isLogged: false,
});

/** As the service does it: whatever is new gets an id. */
const stored = (plan: HeldPlan): HeldPlan => ({
  ...plan,
  tracks: plan.tracks.map((track) => ({
    ...track,
    id: track.id ?? `id ${(made += 1)}`,
    items: track.items.map((item) => ({ ...item, id: item.id ?? `id ${(made += 1)}` })),
  })),
});

/** Some days of somebody who changes, adds, takes out and logs; what was logged is told by ids. */
function live(before: HeldPlan, { below, maybe, pick }: Dice, logged: Set<string>): HeldPlan {
  const change = (track: HeldTrack): HeldTrack | [] => {
    if (maybe(10)) {
      for (const { id } of [track, ...track.items]) if (id) logged.delete(id);
      return [];
    }
    const shown = track.items.filter(({ hidden }) => !hidden);
    const done = maybe(40) ? pick([track, ...shown]) : undefined;
    for (const id of [done && track.id, done?.id]) if (id) logged.add(id);
    const out = maybe(15) ? pick(shown) : undefined;
    if (out?.id) logged.delete(out.id);
    const items = track.items
      .filter((item) => item !== out)
      .map((item) => ({
        ...item,
        ...(maybe(10) && { planned: { due: '2027-02-01' } }),
        isLogged: item.isLogged || item === done,
      }));
    return {
      ...track,
      ...(maybe(15) && { name: `My ${below(9)}` }),
      isLogged: track.isLogged || done !== undefined,
      items: maybe(20) ? [...items, own()] : items,
    };
  };
  const goal = maybe(20) ? { ...before.goal, title: 'My goal' } : before.goal;
  return { ...before, goal, tracks: before.tracks.flatMap(change) };
}

/** Of a track or step that the version has dropped, only that it is still there. */
function shownUnder({ tracks: wanted }: VersionPlan, kept: ReadonlySet<string>, plan: HeldPlan) {
  const tracks = plan.tracks.map((held) => {
    const { id: _id, items, ...track } = held;
    const isDropped = !kept.has(`${held.key}`) && !wanted.some((one) => isOfKind(held, one));
    const rest = items.map(({ id: _item, ...item }) =>
      item.hidden ? { key: item.key, hidden: true } : item,
    );
    return isDropped && held.key !== null
      ? { key: track.key, own: rest.filter(({ key }) => key === null) }
      : { ...track, items: rest };
  });
  const byText = (one: object, other: object) =>
    JSON.stringify(one) < JSON.stringify(other) ? -1 : 1;
  return { goal: plan.goal, removed: plan.removed.toSorted(), tracks: tracks.toSorted(byText) };
}

test('through three versions nothing logged is lost, and what was kept stays', () => {
  for (let seed = 1; seed <= 5000; seed += 1) {
    const random = dice(seed);
    const [first, second, third] = [1, 2, 3].map(() => randomVersion(random));
    if (!first || !second || !third) throw new Error('They are three.');
    const logged = new Set<string>();
    let plan = live(stored(beginVersion(first)), random, logged);
    const kept = new Set(plan.tracks.flatMap(({ key }) => (key && random.maybe(25) ? key : [])));

    const slowly = takeVersion(takeVersion(plan, first, second, kept), second, third, kept);
    const atOnce = takeVersion(plan, first, third, kept);
    const shown = [slowly, atOnce].map((one) => shownUnder(third, kept, one));
    expect(shown[0], `one by one or at once (${seed})`).toEqual(shown[1]);

    let from = first;
    for (const to of [second, third]) {
      const next = stored(takeVersion(plan, from, to, kept));
      for (const track of plan.tracks.filter(({ key }) => key === null || kept.has(key)))
        expect(next.tracks, `what was kept (${seed})`).toContainEqual(track);
      const ids = new Set(
        next.tracks.flatMap(({ id, items }) => [id, ...items.map((one) => one.id)]),
      );
      expect(
        [...logged].filter((id) => !ids.has(id)),
        `lost (${seed})`,
      ).toEqual([]);
      plan = live(next, random, logged);
      from = to;
    }
  }
});

const day = (due: string) => ({ due });
const cards = (name: string, texts: object) => ({
  key: 'words',
  deckKey: 'k',
  planned: {},
  deck: { id: name, name, cards: new Map(Object.entries(texts)) },
});
const versionOf = (...tracks: (Partial<VersionTrack> & { key: string })[]): VersionPlan => ({
  goal: { title: 'Run', category: 'health', deadline: null },
  tracks: tracks.map(({ key, ...track }) => ({
    key,
    name: key,
    method: 'milestones',
    settings: {},
    items: [],
    ...track,
  })),
});

test('an offer says what changes for somebody, and what they have adjusted', () => {
  const step = (key: string, due: string) => ({ key, label: key, planned: day(due) });
  const from = versionOf(
    { key: 'steps', items: [step('shoes', '2027-01-02'), step('club', '2027-01-03')] },
    { key: 'cards', method: 'memorize', items: [cards('one', { a: '1', b: '2' })] },
    { key: 'calm', settings: { level: 1 } },
    { key: 'removed' },
    { key: 'dropped' },
  );
  const to = versionOf(
    { key: 'steps', items: [step('shoes', '2027-01-09'), step('race', '2027-02-01')] },
    { key: 'cards', method: 'memorize', items: [cards('two', { a: '1', b: '3', c: '4' })] },
    { key: 'calm', settings: { level: 1 } },
    { key: 'removed', name: 'Again' },
    { key: 'new' },
  );
  const begun = beginVersion(from);
  const tracks = begun.tracks
    .filter(({ key }) => key !== 'removed')
    .map((track) => (track.key === 'calm' ? { ...track, name: 'My calm' } : track));
  const [steps, ...others] = tracks;
  const [shoes, club] = steps?.items ?? [];
  if (!steps || !shoes || !club) throw new Error('It has two steps.');
  const moved = { ...steps, items: [{ ...shoes, planned: day('2027-01-05') }, club] };
  const plan = { ...begun, tracks: [moved, ...others] };
  const rows = versionChanges(plan, from, to).map(({ kind, trackKey, name, adjusted, cards }) => [
    kind,
    trackKey,
    name,
    ...(adjusted === undefined ? [] : [adjusted]),
    ...(cards ? [cards] : []),
  ]);
  expect(rows).toEqual([
    ['track_changed', 'steps', 'steps', true],
    ['item_moved', 'steps', 'shoes', true],
    ['item_added', 'steps', 'race'],
    ['item_removed', 'steps', 'club'],
    ['track_changed', 'cards', 'cards', false],
    ['deck_changed', 'cards', 'two', { added: 1, changed: 1, removed: 0 }],
    ['track_added', 'new', 'new'],
    ['track_removed', 'dropped', 'dropped'],
  ]);
  expect(leftAsTheyAre(plan, from, to)).toEqual(['calm']);
  const faster = versionOf({ key: 'calm', settings: { level: 2 } });
  expect(versionChanges(plan, from, faster)[0]?.heads).toMatchObject({
    mine: { name: 'My calm', settings: { level: 1 } },
    next: { name: 'calm', settings: { level: 2 } },
  });
  expect(versionChanges(begun, from, from)).toEqual([]);
});
