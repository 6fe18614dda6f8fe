import { expect, it, vi } from 'vitest';
import { forgetUnsavedWork, guardUnsaved, hasUnsavedWork } from './unsavedWork.ts';

it('has the browser ask before it leaves unsaved work, and only then', () => {
  const page = new EventTarget();
  vi.stubGlobal('window', page);
  const leavesFreely = () =>
    page.dispatchEvent(new Event('beforeunload', { cancelable: true })) && !hasUnsavedWork();
  let changed = true;
  const stopFirst = guardUnsaved(() => changed);
  const stopSecond = guardUnsaved(() => true);

  expect(leavesFreely()).toBe(false);
  stopSecond();
  expect(leavesFreely()).toBe(false);
  changed = false;
  expect(leavesFreely()).toBe(true);
  changed = true;
  stopFirst();
  expect(leavesFreely()).toBe(true);

  guardUnsaved(() => true);
  forgetUnsavedWork();
  expect(leavesFreely()).toBe(true);
  vi.unstubAllGlobals();
});
