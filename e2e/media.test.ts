import type { Page } from '@playwright/test';
import { begin } from './conversation.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('a film goes where somebody clicks in its text, and the text follows it', async ({
  signedIn: page,
}) => {
  await page.goto('/gallery/media');
  const lines = page.getByRole('region', { name: 'What is said' }).getByRole('button');
  await lines.last().click();
  const time = () => page.locator('video').evaluate((film: HTMLVideoElement) => film.currentTime);
  await expect.poll(time).toBeGreaterThan(16);
  await expect(lines.last()).toHaveAttribute('aria-current', 'true');
  await lines.first().click();
  await expect(lines.nth(1)).toHaveAttribute('aria-current', 'true');

  for (const width of [1440, 800, 360]) {
    await page.setViewportSize({ width, height: 800 });
    expect(await violationsOf(page), `${width} px`).toEqual([]);
  }
});

test('a scene that streams from elsewhere is turned by pointer and by key', async ({
  signedIn: page,
}) => {
  const keysSent = await watchKeysSent(page);
  await begin(page, 'Show me a 3D scene');
  await page.getByRole('link', { name: 'a lighthouse on its island' }).click();
  const scene = page.getByRole('application', { name: '3D scene' });
  await expect.poll(() => pictureIn(page)).toMatch(/[1-9]/);

  const turnsBy = async (act: () => Promise<void>) => {
    const before = await pictureIn(page);
    await act();
    await expect.poll(() => pictureIn(page)).not.toBe(before);
  };
  const { x, y, width, height } = (await scene.boundingBox()) ?? {
    x: 0,
    y: 0,
    width: 0,
    height: 0,
  };
  await turnsBy(async () => {
    await page.mouse.move(x + 20, y + height / 2);
    await page.mouse.down();
    await page.mouse.move(x + width / 2, y + height / 2, { steps: 5 });
    await page.mouse.up();
  });
  await turnsBy(() => page.keyboard.press('ArrowRight'));

  expect(await keysSent()).toBe(1);
  await page.getByRole('textbox').last().pressSequentially('my password');
  expect(await keysSent(), 'what is written elsewhere stays there').toBe(1);
});

/** Counts the keys that the page tells a scene of. */
async function watchKeysSent(page: Page): Promise<() => Promise<number>> {
  await page.addInitScript(() => {
    const { send } = RTCDataChannel.prototype;
    RTCDataChannel.prototype.send = function (message: unknown) {
      if (message instanceof ArrayBuffer && new Uint8Array(message)[0] === 60) {
        document.documentElement.dataset['keys'] += '.';
      }
      return Reflect.apply(send, this, [message]);
    };
  });
  return () =>
    page.evaluate(() => document.documentElement.dataset['keys']?.match(/\./g)?.length ?? 0);
}

/** The colours of a few places of the film that is shown; empty before there is one. */
function pictureIn(page: Page): Promise<string> {
  return page.evaluate(() => {
    const film = document.querySelector('video');
    const drawing = new OffscreenCanvas(4, 3).getContext('2d');
    if (!film || film.readyState < 2 || !drawing) return '';
    drawing.drawImage(film, 0, 0, 4, 3);
    return drawing.getImageData(0, 0, 4, 3).data.join();
  });
}
