import * as v from 'valibot';
import { getProfile } from '../account/accountStores.ts';

/** What somebody writes in: an artefact or a conversation, and a file of it where each is written by itself. */
export interface WorkPlace {
  thing: string;
  file?: string;
}

/** What a tab that is gone has left: nobody else gets it until it is let go. */
export interface LeftWork<Change> {
  readonly id: string;
  /** In the order of their keys. */
  changes: readonly Change[];
  base: unknown;
  letGo(): void;
}

type Key = string | number;
type Stores = Record<'changes' | 'bases', IDBObjectStore>;

const NAME = 'dovrane.kept';
const KEPT_MS = 30 * 24 * 60 * 60 * 1000;
/** A page that opens a thing anew finds what it wrote there a moment ago. */
const leaving = new Set<Promise<void>>();

/**
 * What is written in one opening of a thing, kept on the device until the service has confirmed it: the tab may crash
 * while nobody can be reached.
 */
export class KeptWork {
  readonly #place: WorkPlace;
  /** Whoever signs in later does not find it. */
  readonly #whose = getProfile()?.userId;
  readonly #id: string | undefined;
  /** As long as this tab holds it, no other one takes the work. */
  #lock: Promise<(() => void) | undefined> | undefined;
  #waiting: ((stores: Stores) => void)[] = [];
  #written: Promise<void> = Promise.resolve();

  constructor(place: WorkPlace) {
    this.#place = place;
    if (canKeep() && this.#whose !== undefined) this.#id = crypto.randomUUID();
  }

  /** One change; a newer one under the same key takes its place. */
  keep(key: Key, change: unknown): void {
    const row = rowOf(this.#whose, this.#place, change);
    this.#write(({ changes }, id) => changes.put(row, [id, key]));
  }

  /** From what the changes go on, for a thing that may have become another one meanwhile. */
  keepBase(base: unknown): void {
    this.#write(({ bases }, id) => bases.put(base, id));
  }

  confirm(keys: Iterable<Key>): void {
    const confirmed = [...keys];
    this.#write(({ changes }, id) => {
      for (const key of confirmed) changes.delete([id, key]);
    });
  }

  confirmAll(): void {
    this.#write((stores, id) => forget(stores, id));
  }

  /** What was left is written again here. In one step with that, so that it never comes back twice. */
  takeOver({ id, letGo }: Pick<LeftWork<unknown>, 'id' | 'letGo'>): void {
    this.#write((stores) => forget(stores, id));
    void this.#written.then(letGo);
  }

  /** Whatever is not confirmed is for the next opening. */
  leave(): Promise<void> {
    const left = this.#letGo().finally(() => leaving.delete(left));
    leaving.add(left);
    return left;
  }

  async #letGo(): Promise<void> {
    await this.#written;
    (await this.#lock)?.();
  }

  #write(act: (stores: Stores, id: string) => void): void {
    const id = this.#id;
    if (id === undefined || gone.has(this.#whose)) return;
    this.#waiting.push((stores) => act(stores, id));
    if (this.#waiting.length > 1) return;
    this.#lock ??= lock(id);
    const ready = Promise.all([database(), this.#lock]);
    this.#written = ready
      .then(([open]) => inStores(open, this.#waiting.splice(0)))
      .catch((error: unknown) => {
        this.#waiting = [];
        console.warn('[kept] this device keeps nothing:', error);
      });
  }
}

/** What tabs that are gone have left of a thing, by this person. */
export async function leftWork<Change>(
  place: WorkPlace,
  change: v.GenericSchema<unknown, Change>,
): Promise<LeftWork<Change>[]> {
  const whose = getProfile()?.userId;
  if (!canKeep() || whose === undefined) return [];
  try {
    await Promise.all(leaving);
    const open = await database();
    const { changes } = storesOf(open, 'readonly');
    const { thing, file } = rowOf(whose, place, undefined);
    const keys = await answerOf(changes.index('place').getAllKeys([whose, thing, file]));
    const left = [...workIn(keys)].map((id) => takeLeft(open, id, change));
    return (await Promise.all(left)).filter((one) => one !== undefined);
  } catch (error) {
    console.warn('[kept] what is on this device cannot be read:', error);
    return [];
  }
}

/**
 * What tabs that are gone have left in one place is from now on for whoever opens another one. That is made only when
 * there is something; without it, all stays as it was. Answers whether anything was moved.
 */
export async function moveLeftWork(
  from: WorkPlace,
  make: () => Promise<WorkPlace | undefined>,
): Promise<boolean> {
  const all = await leftWork(from, v.unknown());
  if (all.length === 0) return false;
  try {
    const to = await make();
    if (!to) return false;
    const open = await database();
    const moves = all.map(async ({ id }) => {
      const { changes } = storesOf(open, 'readonly');
      const [keys, rows] = await Promise.all([
        answerOf(changes.getAllKeys(keysOf(id))),
        answerOf(changes.getAll(keysOf(id))),
      ]);
      const { thing, file = '' } = to;
      return (stores: Stores) =>
        rows.forEach((row, at) => stores.changes.put({ ...row, thing, file }, keys[at]));
    });
    await inStores(open, await Promise.all(moves));
    return true;
  } finally {
    for (const { letGo } of all) letGo();
  }
}

/** Of what something of this person is on the device alone, in whatever tab. */
export async function keptPlaces(): Promise<WorkPlace[]> {
  const whose = getProfile()?.userId;
  if (!canKeep() || whose === undefined) return [];
  try {
    const { changes } = storesOf(await database(), 'readonly');
    const rows = v.parse(
      v.array(rowSchema),
      await answerOf(changes.index('place').getAll(of(whose))),
    );
    const places = rows.map(({ thing, file }) => [`${thing}/${file}`, { thing, file }] as const);
    return [...new Map(places).values()];
  } catch (error) {
    console.warn('[kept] what is on this device cannot be read:', error);
    return [];
  }
}

/** The person leaves this device for good. */
export async function forgetKeptWork(): Promise<void> {
  const whose = getProfile()?.userId;
  if (!canKeep() || whose === undefined) return;
  try {
    const open = await database();
    // Each tab of the person loses its connections in a moment, and would keep what it has.
    gone.add(whose);
    // oxlint-disable-next-line unicorn/require-post-message-target-origin -- only windows have one
    tabs?.postMessage(whose);
    const index = storesOf(open, 'readonly').changes.index('place');
    await forgetAll(open, await answerOf(index.getAllKeys(of(whose))));
  } catch (error) {
    // Nobody stays signed in because of it.
    console.warn('[kept] this device forgets nothing:', error);
  }
}

const of = (whose: string) => IDBKeyRange.bound([whose], [whose, []]);

const rowSchema = v.object({
  whose: v.string(),
  thing: v.string(),
  file: v.string(),
  at: v.number(),
});

const rowOf = (whose: string | undefined, { thing, file = '' }: WorkPlace, change: unknown) => ({
  whose,
  thing,
  file,
  at: Date.now(),
  change,
});

/** Without locks nobody could tell whether a tab is gone; browsers have them on safe addresses. */
const canKeep = () =>
  'indexedDB' in globalThis && 'locks' in navigator && 'randomUUID' in globalThis.crypto;

async function takeLeft<Change>(
  open: IDBDatabase,
  id: string,
  change: v.GenericSchema<unknown, Change>,
): Promise<LeftWork<Change> | undefined> {
  const letGo = await lock(id);
  if (!letGo) return undefined;
  const { changes, bases } = storesOf(open, 'readonly');
  const [rows, base] = await Promise.all([
    answerOf(changes.getAll(keysOf(id))),
    answerOf(bases.get(id)),
  ]);
  const read = v.safeParse(v.array(v.object({ change })), rows);
  // Somebody else may have had it a moment ago.
  if (read.success && rows.length > 0) {
    return { id, changes: read.output.map((row) => row.change), base, letGo };
  }
  letGo();
  return undefined;
}

function forget({ changes, bases }: Stores, id: string): void {
  changes.delete(keysOf(id));
  bases.delete(id);
}

const keysOf = (id: string) => IDBKeyRange.bound([id], [id, []]);

const workIn = (keys: readonly IDBValidKey[]): Set<string> =>
  new Set(keys.flatMap((key) => (Array.isArray(key) ? String(key[0]) : [])));

/** Answers how to let go of it; nothing when another tab holds it. */
function lock(id: string): Promise<(() => void) | undefined> {
  const asked = Promise.withResolvers<(() => void) | undefined>();
  const held = Promise.withResolvers<void>();
  const take = (granted: Lock | null) => {
    asked.resolve(granted ? held.resolve : undefined);
    return granted ? held.promise : undefined;
  };
  navigator.locks.request(`${NAME}.${id}`, { ifAvailable: true }, take).catch(asked.reject);
  return asked.promise;
}

// The database

let opening: Promise<IDBDatabase> | undefined;
let tabs: BroadcastChannel | undefined;
/** Who has signed out while this page was open: nothing more of theirs is kept here. */
const gone = new Set<unknown>();

function database(): Promise<IDBDatabase> {
  return (opening ??= openDatabase().catch((error: unknown) => {
    opening = undefined;
    throw error;
  }));
}

async function openDatabase(): Promise<IDBDatabase> {
  const request = indexedDB.open(NAME, 1);
  request.addEventListener('upgradeneeded', () => {
    const changes = request.result.createObjectStore('changes');
    changes.createIndex('place', ['whose', 'thing', 'file']);
    changes.createIndex('at', 'at');
    request.result.createObjectStore('bases');
  });
  const open = await answerOf(request);
  if (!tabs) {
    tabs = new BroadcastChannel(NAME);
    tabs.addEventListener('message', ({ data }) => gone.add(data));
  }
  const forgetIt = () => (opening = undefined);
  open.addEventListener('close', forgetIt);
  open.addEventListener('versionchange', () => {
    open.close();
    forgetIt();
  });
  await forgetOld(open);
  return open;
}

async function forgetOld(open: IDBDatabase): Promise<void> {
  const index = storesOf(open, 'readonly').changes.index('at');
  const old = await answerOf(index.getAllKeys(IDBKeyRange.upperBound(Date.now() - KEPT_MS)));
  if (old.length > 0) await forgetAll(open, old);
}

const forgetAll = (open: IDBDatabase, keys: readonly IDBValidKey[]): Promise<void> =>
  inStores(
    open,
    Array.from(workIn(keys), (id) => (stores: Stores) => forget(stores, id)),
  );

function storesOf(open: IDBDatabase, mode: IDBTransactionMode): Stores {
  const transaction = open.transaction(['changes', 'bases'], mode);
  return {
    changes: transaction.objectStore('changes'),
    bases: transaction.objectStore('bases'),
  };
}

/** Together, or not at all. It is on its way at once, whatever becomes of the tab. */
async function inStores(
  open: IDBDatabase,
  acts: readonly ((stores: Stores) => void)[],
): Promise<void> {
  const stores = storesOf(open, 'readwrite');
  const { transaction } = stores.changes;
  const done = Promise.withResolvers<void>();
  transaction.addEventListener('complete', () => done.resolve());
  transaction.addEventListener('abort', () => done.reject(transaction.error));
  for (const act of acts) act(stores);
  transaction.commit();
  return done.promise;
}

function answerOf<Result>(request: IDBRequest<Result>): Promise<Result> {
  const answer = Promise.withResolvers<Result>();
  request.addEventListener('success', () => answer.resolve(request.result));
  request.addEventListener('error', () => answer.reject(request.error));
  return answer.promise;
}
