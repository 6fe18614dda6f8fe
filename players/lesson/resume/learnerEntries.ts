import { localStore, readStored, writeStored } from './safeStorage.ts';

const LAST = 'dovrane.learner';
/** Places, results of tests before a lesson, and reflections. */
const OWN = /^(dovrane\.(suspend|pretest)\.|dv_reflect_)/;
const asideFor = (learner: string) => `dovrane.aside/${encodeURIComponent(learner)}/`;

/**
 * What players keep in a browser belongs to one learner. When another one comes than last time, it is put aside, and what the
 * other one has left comes back.
 */
export function bringEntriesOf(learner: string): void {
  const storage = localStore();
  const last = readStored(storage, LAST);
  if (!storage || !learner || last === learner) return;
  const back = asideFor(learner);
  if (last) rename(storage, (key) => (OWN.test(key) ? `${asideFor(last)}${key}` : key));
  rename(storage, (key) => (key.startsWith(back) ? key.slice(back.length) : key));
  writeStored(storage, LAST, learner);
}

function rename(storage: Storage, nameFor: (key: string) => string): void {
  for (const key of Object.keys(storage)) {
    const name = nameFor(key);
    const value = readStored(storage, key);
    if (name === key || value === null) continue;
    // First, since a full storage takes nothing more, and nobody may find what another one wrote.
    storage.removeItem(key);
    writeStored(storage, name, value);
  }
}
