import { expect, it, vi } from 'vitest';
import { createMountGate, createRereadGate } from './editorGates.ts';

const piece = (number: number) => new Uint8Array([number]);

it('shows an editor once, and hands it the pieces that came before it', () => {
  const told: unknown[] = [];
  let late = () => {};
  const gate = createMountGate({
    mount: () => told.push('mounted'),
    merge: ([number]) => told.push(number),
    after: (milliseconds, act) => {
      expect(milliseconds).toBe(3000);
      late = act;
      return () => {};
    },
  });
  gate.merge(piece(1));
  late();
  gate.decided();
  gate.merge(piece(2));
  gate.editorBound();
  gate.merge(piece(3));
  gate.editorGone();
  gate.merge(piece(4));
  expect(told).toEqual(['mounted', 1, 2, 3]);
  gate.editorBound();
  expect(told.at(-1)).toBe(4);
});

it.each([
  ['that is as it was', null, false, ['merged 1', 'goes on']],
  ['that was stored anew', 'new', false, ['new', 'merged 1', 'goes on']],
  ['that the editor has to open first', 'new', true, ['new']],
])('goes on from a document %s', async (_, base, opens, expected) => {
  const told: string[] = [];
  const gate = createRereadGate({
    read: async () => base,
    rebase: (read) => {
      told.push(read);
      return opens;
    },
    merge: ([number]) => void told.push(`merged ${number}`),
  });
  expect(gate.hold(piece(0))).toBe(false);
  gate.start(() => told.push('goes on'));
  gate.start(() => told.push('goes on twice'));
  expect(gate.hold(piece(1))).toBe(true);
  await vi.waitFor(() => expect(told).toEqual(expected));
  expect(gate.waiting()).toBe(opens);
  gate.editorReady();
  expect(told.at(-1)).toBe('goes on');
  expect(gate.hold(piece(2))).toBe(false);
});

it('a gate that is closed merges nothing more', async () => {
  const merge = vi.fn();
  const gate = createRereadGate({ read: async () => null, rebase: () => false, merge });
  gate.start(merge);
  gate.hold(piece(1));
  gate.close();
  await Promise.resolve();
  expect(merge).not.toHaveBeenCalled();
});
