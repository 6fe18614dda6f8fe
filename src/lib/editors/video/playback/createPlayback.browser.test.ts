import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import flash from '../film/samples/flash.mp4?url';
import { normalised } from '../project/clips.ts';
import { createPlayback, type Playback } from './createPlayback.ts';

let film: HTMLVideoElement;
let playback: Playback;
let clips: ReturnType<typeof normalised>;

const clip = (id: string, sourceStart: number, sourceEnd: number) => ({
  id,
  sourceStart,
  sourceEnd,
  timelineStart: 0,
});

beforeEach(async () => {
  film = document.createElement('video');
  film.muted = true;
  film.src = flash;
  document.body.append(film);
  await new Promise((resolve) => film.addEventListener('canplaythrough', resolve));
  playback = createPlayback(film, () => clips);
});
afterEach(() => {
  playback.dispose();
  film.remove();
});

test('clips play one after the other, over the end of the film, and end once', async () => {
  clips = normalised([clip('last', 11.6, 12), clip('first', 3, 3.4)]);
  const times: number[] = [];
  const ended = vi.fn();
  playback.onTimeChange((time) => times.push(time));
  playback.onEnded(ended);
  playback.play();
  await vi.waitFor(() => expect(ended).toHaveBeenCalled());
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(ended).toHaveBeenCalledExactlyOnceWith(expect.closeTo(0.8));
  expect(times).toEqual(times.toSorted((one, other) => one - other));
  expect(playback.isPlaying()).toBe(false);
  expect(film.currentTime).toBeLessThan(4);
});

test('a passage that is shown twice is found where the playhead is', async () => {
  clips = normalised([clip('once', 2, 4), clip('again', 2, 4)]);
  playback.seek(3);
  await vi.waitFor(() => expect(film.seeking).toBe(false));
  expect(film.currentTime).toBeCloseTo(3);
  expect(playback.currentTime()).toBe(3);
});
