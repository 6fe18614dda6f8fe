import type { Page } from '@playwright/test';
import { expectEachOnce, say } from './conversation.ts';
import { expect, test } from './journey.ts';

const VOICE = '/v1/audio/speech';
const BYTES_PER_SECOND = 44_100;

/** Gives what the page speaks at the moment: the length of all of it and the place, in seconds. */
async function listenTo(page: Page) {
  await page.addInitScript(() => {
    const { play } = HTMLMediaElement.prototype;
    HTMLMediaElement.prototype.play = function () {
      Reflect.set(window, 'voice', this);
      return play.call(this);
    };
  });
  return () =>
    page.evaluate(() => {
      const voice: unknown = Reflect.get(window, 'voice');
      const speaks = voice instanceof HTMLAudioElement && !voice.paused && voice.currentTime > 0;
      return speaks ? { length: voice.duration, place: voice.currentTime } : null;
    });
}

test('a German answer is read aloud on a French page, until another one is', async ({
  signedIn: page,
}) => {
  const spoken = await listenTo(page);
  await page.goto('/?lang=de');
  await say(page, 'Wie lerne ich Noten lesen?');
  await page.waitForURL('**/thread/*');
  await expectEachOnce(page);
  await say(page, 'Wie lerne ich Klavier spielen?');
  await expect(page.locator('.dv-msg-agent')).toHaveCount(2);
  await expectEachOnce(page);
  await page.goto(`${new URL(page.url()).pathname}?lang=fr`);

  const acts = page.getByRole('button', { name: /^(Lire à voix haute|Arrêter la lecture)$/ });
  const [first, second] = [acts.first(), acts.nth(1)];
  const asked = page.waitForRequest(`**${VOICE}`);
  await first.click();
  await expect.poll(spoken).not.toBeNull();
  // A French voice would take another time for the same words.
  const { input } = (await asked).postDataJSON();
  const german = await page.request.post(VOICE, { data: { input, language: 'de' } });
  const length = ((await german.body()).length - 44) / BYTES_PER_SECOND;
  expect((await spoken())?.length).toBeCloseTo(length, 2);

  await second.click();
  await expect(first).toHaveAccessibleName('Lire à voix haute');
  await expect(second).toHaveAccessibleName('Arrêter la lecture');
  await expect.poll(async () => (await spoken())?.length ?? length).not.toBeCloseTo(length, 2);

  // Whoever presses again before there is a sound hears none.
  await page.route(`**${VOICE}`, () => {}, { times: 1 });
  const dropped = page.waitForEvent('requestfailed', (request) => request.url().endsWith(VOICE));
  await first.click();
  await first.click();
  await dropped;
  await expect(first).toHaveAccessibleName('Lire à voix haute');
  expect(await spoken()).toBeNull();

  // Elsewhere nothing could stop it.
  await first.click();
  await expect.poll(spoken).not.toBeNull();
  await page.getByRole('link', { name: 'Nouvelle conversation' }).click();
  await expect.poll(spoken).toBeNull();
});

test('where nothing writes speech down, no microphone is offered', async ({ signedIn: page }) => {
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Attach', exact: true })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Dictate' })).toHaveCount(0);
});
