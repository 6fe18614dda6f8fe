import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { isKeyFrame } from './keyFrames.ts';
import { oncePerFrame } from './oncePerFrame.ts';

vi.mock('./keyFrames.ts');

const frames: (() => void)[] = [];
beforeEach(() => {
  frames.length = 0;
  vi.stubGlobal('requestAnimationFrame', (act: () => void) => frames.push(act));
  vi.stubGlobal('cancelAnimationFrame', () => frames.splice(0));
});
afterEach(() => vi.unstubAllGlobals());

it('acts once for a frame, and not again for what was done at once', () => {
  const act = vi.fn<() => void>();
  const { request, runNow } = oncePerFrame(act);
  request();
  request();
  expect(frames).toHaveLength(1);
  frames.pop()?.();
  request();
  runNow();
  expect(frames).toEqual([]);
  expect(act).toHaveBeenCalledTimes(2);
});

it('leaves one frame to whoever types, and then takes its turn', () => {
  vi.mocked(isKeyFrame).mockReturnValue(true);
  const act = vi.fn<() => void>();
  oncePerFrame(act).request();
  frames.pop()?.();
  expect(act).not.toHaveBeenCalled();
  frames.pop()?.();
  expect(act).toHaveBeenCalledOnce();
  expect(frames).toEqual([]);
});
