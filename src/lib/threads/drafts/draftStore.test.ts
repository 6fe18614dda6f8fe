import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ANY_VERSION, type Draft, type VersionedDraft } from '#lib/bridge/channels/drafts.ts';
import { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import type { ComposerState } from './draft.ts';
import { ADD_TO_DRAFT_ATTEMPTS, createDraftStore, type DraftService } from './draftStore.ts';

const NO_OPTIONS = { calibre: null, permMode: null, effort: null };
const FILE = { name: 'a.txt', mimeType: 'text/plain', size: 1, sha256: 'a'.repeat(64) };
const composer = (text: string, more: Partial<ComposerState> = {}): ComposerState => ({
  key: 't',
  text,
  attachments: [],
  options: {},
  ...more,
});

let stored: VersionedDraft | null;
let calls: string[];
/** Holds back the answers to writes. */
let slow: Promise<void> | undefined;
/** Thrown by the next calls, one each. */
let failures: (BridgeError | null)[];
let version: number;

/** One draft, as the service keeps it: a write names the version that it replaces. */
const service: DraftService = {
  get: async () => {
    answer('get');
    return stored;
  },
  async put({ draft, ifMatch, leaving }) {
    answer(leaving ? 'put and leave' : 'put');
    refuseStale(ifMatch);
    const { etag } = store(draft);
    await slow;
    return { etag };
  },
  async remove({ ifMatch }) {
    answer('remove');
    refuseStale(ifMatch);
    stored = null;
  },
};

function answer(call: string): void {
  calls.push(call);
  const failure = failures.shift();
  if (failure) throw failure;
}

function refuseStale(ifMatch: string | null): void {
  const matches = ifMatch === ANY_VERSION ? stored : ifMatch === (stored?.etag ?? null);
  if (!matches) throw stale();
}

function store(draft: Draft): VersionedDraft {
  version += 1;
  stored = { etag: String(version), draft: { ...draft, updatedAt: '2030-01-01T00:00:00Z' } };
  return stored;
}

const writeElsewhere = (text: string) => store({ text, attachments: [], options: NO_OPTIONS });
const refusal = (kind: string, reason = '') =>
  new BridgeError({ kind, message: '', details: { reason } });
const stale = () => refusal('precondition_failed');

beforeEach(() => {
  stored = null;
  calls = [];
  failures = [];
  version = 0;
  slow = undefined;
});

describe('saving a draft', () => {
  it('stores what is written, and names the version that a message is sent from', async () => {
    const drafts = createDraftStore(service);
    void drafts.saveDraft(composer('Hel'));
    const saved = drafts.saveDraft(composer('Hello', { options: { calibre: 'max', effort: '?' } }));
    expect(await drafts.sentDraftTag('t')).toBe('2');
    expect(await saved).toBe(true);
    expect(stored?.draft).toMatchObject({
      text: 'Hello',
      options: { ...NO_OPTIONS, calibre: 'max' },
    });
    expect(calls).toEqual(['put', 'put']);
  });

  it('wins over what another device wrote meanwhile, but tries only once', async () => {
    const drafts = createDraftStore(service);
    await drafts.readDraft('t');
    writeElsewhere('Other words');
    expect(await drafts.saveDraft(composer('My words'))).toBe(true);
    expect(stored?.draft.text).toBe('My words');
    failures = [stale(), null, stale()];
    expect(await drafts.saveDraft(composer('More'))).toBe(false);
    expect(calls.slice(-3)).toEqual(['put', 'get', 'put']);
  });

  it('removes what is empty, and asks for nothing when there was nothing', async () => {
    const drafts = createDraftStore(service);
    await drafts.saveDraft(composer(' \n'));
    expect(calls).toEqual([]);
    await drafts.saveDraft(composer('Hello'));
    failures = [refusal('network')];
    expect(await drafts.saveDraft(composer(''))).toBe(false);
    expect(await drafts.saveDraft(composer(''))).toBe(true);
    expect([stored, await drafts.sentDraftTag('t')]).toEqual([null, null]);
  });

  it('does not wait for its turn when the page is left', async () => {
    const drafts = createDraftStore(service, () => new Promise(() => {}));
    void drafts.readDraft('t');
    expect(await drafts.saveDraft(composer('Bye'), true)).toBe(true);
    expect(calls).toEqual(['put and leave']);
  });

  it.each([
    { left: 'The last words', stays: 'The last words' },
    { left: '', stays: undefined },
  ])('keeps what a page held as it was left in the middle of a save: "$left"', async (on) => {
    const drafts = createDraftStore(service);
    const answered = Promise.withResolvers<void>();
    slow = answered.promise;
    const saving = drafts.saveDraft(composer('The last'));
    await vi.waitFor(() => expect(calls).toEqual(['put']));
    // Nobody may be there any more to try again.
    const leaving = drafts.saveDraft(composer(on.left), true);
    expect(calls).toHaveLength(2);
    expect(stored?.draft.text).toBe(on.stays);
    answered.resolve();
    expect(await Promise.all([saving, leaving])).toEqual([true, true]);
    expect(await drafts.sentDraftTag('t')).toBe(stored?.etag ?? null);
  });

  it('does not write older words over those with which the page was left', async () => {
    writeElsewhere('Other words');
    const drafts = createDraftStore({
      ...service,
      async get(key) {
        await drafts.saveDraft(composer('The last words'), true);
        return service.get(key);
      },
    });
    expect(await drafts.saveDraft(composer('The last'))).toBe(true);
    expect(stored?.draft.text).toBe('The last words');
  });

  it.each([
    { text: 'Words', left: { text: 'Words', attachments: [] } },
    { text: ' ', left: undefined },
  ])('lets go of a file that the service has lost: "$text"', async ({ text, left }) => {
    const drafts = createDraftStore(service);
    await drafts.saveDraft(composer('Before'));
    failures = [refusal('validation', 'draft_attachment_unreadable')];
    expect(await drafts.saveDraft(composer(text, { attachments: [FILE] }))).toBe(true);
    if (left) expect(stored?.draft).toMatchObject(left);
    else expect(stored).toBeNull();
  });

  it.each([
    { kind: 'network', done: false },
    { kind: 'unauthorized', done: false },
    { kind: 'rate_limited', done: false },
    { kind: 'validation', done: true },
    { kind: 'not_found', done: true },
  ])('asks for another try where one can help: $kind', async ({ kind, done }) => {
    failures = [refusal(kind)];
    const drafts = createDraftStore(service);
    expect(await drafts.saveDraft(composer('Hello'))).toBe(done);
    expect(await drafts.saveDraft(composer('Hello'))).toBe(true);
  });
});

describe('adding to a draft', () => {
  it.each([
    { before: null, added: 'Say', joined: 'Say' },
    { before: 'Typed', added: 'Say', joined: 'Typed\n\nSay' },
    { before: 'Sa', added: 'Say', joined: 'Say' },
    { before: 'Typed\n\nSay', added: 'Say', joined: 'Typed\n\nSay' },
    { before: 'I will stay', added: 'stay', joined: 'I will stay\n\nstay' },
  ])('keeps what is there: "$before" and "$added"', async ({ before, added, joined }) => {
    if (before !== null) writeElsewhere(before);
    const drafts = createDraftStore(service);
    expect(await drafts.addToDraft('t', { text: added }, {})).toBe(true);
    expect(stored?.draft.text).toBe(joined);
    expect(await drafts.sentDraftTag('t')).toBe(stored?.etag);
  });

  it('joins files by what they hold, without what only a page needs', async () => {
    const drafts = createDraftStore(service);
    const pieces = [
      { ...FILE, previewUrl: 'blob:1' },
      { ...FILE, name: 'b.txt' },
    ];
    await drafts.addToDraft('t', { attachments: pieces.slice(0, 1) }, {});
    await drafts.addToDraft('t', { attachments: pieces }, {});
    expect(stored?.draft.attachments).toEqual([FILE, { ...FILE, name: 'b.txt' }]);
  });

  it('joins again when another device was faster, and hands the words back in the end', async () => {
    const drafts = createDraftStore(service);
    failures = [null, stale()];
    expect(await drafts.addToDraft('t', { text: 'Say' }, {})).toBe(true);
    failures = Array.from({ length: 20 }, (_, call) => (call % 2 === 0 ? null : stale()));
    expect(await drafts.addToDraft('t', { text: 'More' }, {})).toBe(false);
    expect(calls).toHaveLength(4 + 2 * ADD_TO_DRAFT_ATTEMPTS);
    failures = [refusal('server')];
    expect(await drafts.addToDraft('t', { text: 'More' }, {})).toBe(false);
  });
});

it('reads nothing, and forgets nothing, while the service cannot be reached', async () => {
  const drafts = createDraftStore(service);
  await drafts.saveDraft(composer('Hello'));
  failures = [refusal('network')];
  expect(await drafts.readDraft('t')).toBeNull();
  expect(await drafts.sentDraftTag('t')).toBe('1');
  expect(await drafts.readDraft('t')).toEqual({
    text: 'Hello',
    attachments: [],
    options: NO_OPTIONS,
  });
});
