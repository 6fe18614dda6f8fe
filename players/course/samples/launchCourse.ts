import { vi } from 'vitest';
import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { openCmi5 } from '../cmi5/openCmi5.ts';
import type { CourseState } from '../platform.ts';
import { LaunchingStore } from './launchingStore.ts';

/** A platform that answers in place of the network, until `vi.unstubAllGlobals`. */
export function startStore(): LaunchingStore {
  const store = new LaunchingStore('https://store.example');
  vi.stubGlobal('fetch', (address: string, init: RequestInit) =>
    store.answer(new Request(address, init)),
  );
  vi.stubGlobal('sessionStorage', { getItem: () => null, setItem: () => {} });
  return store;
}

export const openAt = (search: string) => vi.stubGlobal('window', { location: { search } });

/** Opens the course as its platform does, and leaves it with `state`. */
export async function launchCourse(store: LaunchingStore, state: CourseState, data: Stored = {}) {
  openAt(`?${store.launch(data)}`);
  const onRefused = vi.fn<() => void>();
  const opened = await openCmi5(onRefused);
  if (!opened) throw new Error('The course was not launched');
  const leave = async () => {
    opened.platform.end(state);
    await vi.waitUntil(() => store.told.at(-1)?.at(-1) === 'terminated');
  };
  return { ...opened, leave, onRefused };
}
