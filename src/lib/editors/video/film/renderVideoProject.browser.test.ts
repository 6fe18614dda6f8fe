import {
  AudioBufferSink,
  AudioBufferSource,
  BufferTarget,
  CanvasSource,
  Output,
  Quality,
  VideoSampleSink,
} from 'mediabunny';
import { expect, test } from 'vitest';
import { normalised } from '../project/clips.ts';
import type { VideoOverlay, VideoProject } from '../project/project.ts';
import { audioPeaks } from './audioPeaks.ts';
import { chooseFormat, prepareSound } from './chooseFormat.ts';
import { durationOf, openFilm } from './openFilm.ts';
import { readFilm } from './readFilm.ts';
import { renderVideoProject } from './renderVideoProject.ts';
import flash from './samples/flash.mp4?url';
import recorded from './samples/recorded.webm?url';

/** In it, it flashes and beeps at the same moment. */
const FLASH = 7;

const clip = (id: string, sourceStart: number, sourceEnd: number) => ({
  id,
  sourceStart,
  sourceEnd,
  timelineStart: 0,
});

const place = { x: 0.1, y: 0.7, w: 0.4, h: 0.15 };
const look = { color: '#ff0000', background: '#00ff00', fontSize: 32 };
const title: VideoOverlay = {
  id: 'title',
  kind: 'text',
  text: 'The end',
  start: 6,
  end: 8,
  ...place,
  ...look,
};

async function render(project: Partial<VideoProject>, src = flash) {
  const element = document.createElement('video');
  element.src = src;
  const told: number[] = [];
  const whole = { src, sourceDuration: 12, clips: [], overlays: [], ...project };
  const onProgress = (done: number) => told.push(done);
  const film = await renderVideoProject(whole, element, {
    width: 320,
    height: 180,
    onProgress,
  });
  return { ...film, told };
}

/** The colour of one point of the picture at a time. */
async function colourAt(address: string, time: number, x: number, y: number) {
  const film = openFilm(address);
  const track = await film.getPrimaryVideoTrack();
  const picture = track && (await new VideoSampleSink(track).getSample(time));
  const context = new OffscreenCanvas(320, 180).getContext('2d');
  if (!picture || !context) throw new Error(`no picture at ${time}`);
  picture.draw(context, 0, 0);
  picture.close();
  film.dispose();
  return [...context.getImageData(x, y, 1, 1).data.subarray(0, 3)];
}

/** When the first white picture is shown, and when the first loud sample is heard. */
async function momentsIn(address: string) {
  const film = openFilm(address);
  const [pictures, sound] = [await film.getPrimaryVideoTrack(), await film.getPrimaryAudioTrack()];
  if (!pictures || !sound) throw new Error('something is missing');
  let flashes = -1;
  const context = new OffscreenCanvas(1, 1).getContext('2d');
  for await (const picture of new VideoSampleSink(pictures).samples()) {
    if (context) picture.draw(context, 0, 0, 1, 1);
    const [red = 0] = context?.getImageData(0, 0, 1, 1).data ?? [];
    if (flashes < 0 && red > 200) flashes = picture.timestamp;
    picture.close();
  }
  let beeps = -1;
  for await (const { buffer, timestamp } of new AudioBufferSink(sound).buffers()) {
    const loud = buffer.getChannelData(0).findIndex((sample) => Math.abs(sample) > 0.1);
    if (beeps < 0 && loud >= 0) beeps = timestamp + loud / buffer.sampleRate;
  }
  const length = await durationOf(film);
  film.dispose();
  return { flashes, beeps, length };
}

// A browser writes no length into what it records, and lets its sound begin before the first picture.
test.each([
  ['a film', flash],
  ['a recording', recorded],
])('clips of %s are seen and heard in their new order, with their title', async (_, src) => {
  // The flash is in the first clip now; a passage before it is gone.
  const clips = normalised([clip('late', 5, 12), clip('early', 0, 3)]);
  const { url, mime, told } = await render({ clips, overlays: [title] }, src);
  expect(mime).toBe('video/mp4');
  const { flashes, beeps, length } = await momentsIn(url);
  expect(flashes).toBeCloseTo(FLASH - 5, 2);
  expect(Math.abs(beeps - flashes)).toBeLessThan(1 / 30);
  expect(Math.abs(length - 10)).toBeLessThan(1 / 30);
  // Its ground is green.
  const [red = 255, green = 0] = await colourAt(url, 7, 36, 129);
  expect(green - red).toBeGreaterThan(150);
  const [, before = 255] = await colourAt(url, 5, 36, 129);
  expect(before).toBeLessThan(120);
  expect(told.at(-1)).toBe(1);
  expect(told).toEqual(told.toSorted((one, other) => one - other));
});

test('after ten cuts, picture and sound still come together', async () => {
  const clips = Array.from({ length: 10 }, (_, index) =>
    clip(`${index}`, index / 3, index / 3 + 0.31),
  );
  const { url } = await render({ clips: normalised([...clips, clip('flash', 6.5, 8)]) });
  const { flashes, beeps, length } = await momentsIn(url);
  expect(Math.abs(beeps - flashes)).toBeLessThan(1 / 30);
  expect(Math.abs(flashes - 3.6)).toBeLessThan(1 / 30);
  expect(Math.abs(length - 4.6)).toBeLessThan(1 / 30);
});

/** Six seconds of much movement in few bits, and of a tone. */
async function leanFilm(): Promise<Blob> {
  const canvas = new OffscreenCanvas(320, 180);
  const context = canvas.getContext('2d');
  const { container, video, audio, mime } = await chooseFormat(canvas);
  const output = new Output({ format: container, target: new BufferTarget() });
  const pictures = new CanvasSource(canvas, {
    codec: video,
    quality: new Quality({ bitrate: 300_000 }),
  });
  const sound = { numberOfChannels: 1, sampleRate: 48_000 };
  const quality = new Quality({ bitrate: 64_000 });
  await prepareSound(audio, { ...sound, quality });
  const tone = new AudioBufferSource({ codec: audio, quality });
  output.addVideoTrack(pictures, { frameRate: 30 });
  output.addAudioTrack(tone);
  await output.start();
  const second = new AudioBuffer({ ...sound, length: sound.sampleRate });
  second.getChannelData(0).forEach((_, at, samples) => (samples[at] = Math.sin(at / 20) / 2));
  for (let picture = 0; picture < 180; picture += 1) {
    for (let spot = 0; spot < 40; spot += 1) {
      if (context) context.fillStyle = `hsl(${picture * spot} 80% 50%)`;
      context?.fillRect((spot * 71 + picture * 3) % 320, (spot * 37 + picture) % 180, 24, 24);
    }
    if (picture % 30 === 0) await tone.add(second);
    await pictures.add(picture / 30, 1 / 30);
  }
  await output.finalize();
  return new Blob([output.target.buffer ?? new ArrayBuffer()], { type: mime });
}

async function lastHeardIn(address: string): Promise<number> {
  const film = openFilm(address);
  const sound = await film.getPrimaryAudioTrack();
  let heard = 0;
  for await (const { buffer, timestamp } of sound ? new AudioBufferSink(sound).buffers() : []) {
    const loud = buffer.getChannelData(0).findLastIndex((sample) => Math.abs(sample) > 0.1);
    if (loud >= 0) heard = timestamp + loud / buffer.sampleRate;
  }
  film.dispose();
  return heard;
}

async function filmsOnDevice(): Promise<string[]> {
  const store = await navigator.storage.getDirectory();
  return Array.fromAsync((await store.getDirectoryHandle('films')).keys());
}

test('a film without its end is not larger than before, sounds to its end, and lies on the device', async () => {
  const whole = await leanFilm();
  const src = URL.createObjectURL(whole);
  const cut = await render({ clips: [clip('most', 0, 5.6)], sourceDuration: 6 }, src);
  expect(cut.blob.size).toBeLessThanOrEqual(whole.size);
  expect(await lastHeardIn(cut.url)).toBeCloseTo(5.6, 1);
  const stored = await filmsOnDevice();
  cut.remove();
  await expect.poll(filmsOnDevice).toHaveLength(stored.length - 1);
});

test('the loudest moment of a film is found', async () => {
  const { peaks, duration } = await audioPeaks({ src: flash, count: 120 });
  expect(duration).toBeCloseTo(12, 1);
  expect(peaks).toHaveLength(120);
  expect(peaks.flatMap((peak, index) => (peak > 0.5 ? [index] : []))).toEqual([70, 71]);
});

test('what is no film is told from one', async () => {
  expect(await readFilm(flash)).toMatchObject({ width: 320, height: 180, hasSound: true });
  // As an AVI begins.
  const old = URL.createObjectURL(new Blob(['RIFF    AVI LIST'.padEnd(2000)]));
  expect(await readFilm(old)).toBe('unknown');
  await expect(readFilm('/nothing-here')).rejects.toThrow();
});
