import type { Page } from '@playwright/test';
import { begin } from './conversation.ts';
import { test } from './hearingJourney.ts';
import { expect } from './journey.ts';
import { speak } from './spokenTones.ts';

/** Films a page that speaks, and attaches it to the message that is being written. */
function attachFilm(page: Page, name: string, speech: Buffer): Promise<void> {
  const given = { name, speech: speech.toString('base64') };
  return page.evaluate(async ({ name, speech }) => {
    const canvas = document.createElement('canvas');
    // A film begins with its first picture.
    const drawing = setInterval(() => canvas.getContext('2d')?.fillRect(0, 0, 20, 20), 50);
    const context = new AudioContext();
    const source = context.createBufferSource();
    const bytes = Uint8Array.from(atob(speech), (letter) => letter.charCodeAt(0));
    source.buffer = await context.decodeAudioData(bytes.buffer);
    const heard = context.createMediaStreamDestination();
    source.connect(heard);
    const tracks = [...canvas.captureStream().getTracks(), ...heard.stream.getTracks()];
    const recorder = new MediaRecorder(new MediaStream(tracks), { mimeType: 'video/webm' });
    const pieces: Blob[] = [];
    recorder.addEventListener('dataavailable', ({ data }) => pieces.push(data));
    const stopped = new Promise((resolve) => recorder.addEventListener('stop', resolve));
    recorder.start();
    source.addEventListener('ended', () => recorder.stop());
    source.start();
    await stopped;
    clearInterval(drawing);
    const dataTransfer = new DataTransfer();
    dataTransfer.items.add(new File(pieces, name, { type: 'video/webm' }));
    const drop = new DragEvent('drop', { dataTransfer, bubbles: true, cancelable: true });
    document.querySelector('main')?.dispatchEvent(drop);
  }, given);
}

test('somebody sees what is said in a film before they send it', async ({ signedIn: page }) => {
  await begin(page, 'Hello');
  await attachFilm(page, 'sea.webm', speak('the sea is calm today', 300));
  await page.getByRole('button', { name: 'What is said in sea.webm' }).click();
  await expect(page.getByText('sea.webm: “the sea is calm today”')).toBeVisible();
});
