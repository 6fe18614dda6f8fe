import { afterEach, expect, it, vi } from 'vitest';

afterEach(() => void vi.unstubAllGlobals());

/** A page of a tab that has this storage; answers its id, and how it is left. */
async function openPage(storage: Map<string, string>) {
  const events = new EventTarget();
  vi.stubGlobal('addEventListener', events.addEventListener.bind(events));
  vi.stubGlobal('sessionStorage', {
    getItem: (key: string) => storage.get(key) ?? null,
    setItem: (key: string, value: string) => void storage.set(key, value),
    removeItem: (key: string) => void storage.delete(key),
  });
  vi.resetModules();
  const { deckPeerId } = await import('./deckPeerId.ts');
  const id = deckPeerId();
  expect([deckPeerId(), id]).toEqual([id, expect.stringMatching(/^[1-9]\d*$/)]);
  return { id, hide: () => events.dispatchEvent(new Event('pagehide')) };
}

it('is kept over a reload, and drawn anew in a duplicated tab', async () => {
  const tab = new Map<string, string>();
  const first = await openPage(tab);
  const copy = await openPage(new Map(tab));
  expect(copy.id).not.toBe(first.id);
  const again = await openPage(tab);
  expect(again.id, 'the page before is still there').not.toBe(first.id);
  again.hide();
  expect((await openPage(tab)).id).toBe(again.id);
});

it('does without storage', async () => {
  vi.stubGlobal('sessionStorage', undefined);
  vi.resetModules();
  const { deckPeerId } = await import('./deckPeerId.ts');
  expect(Number(deckPeerId())).toBeGreaterThan(0);
});
