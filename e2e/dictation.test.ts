import { rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { begin, composerOf } from './conversation.ts';
import { expect, test as journey } from './journey.ts';
import { startOwnService } from './service.ts';
import { watchShownKeys } from './shownKeys.ts';
import { startSpeechServer, type OwnSpeechServer } from './speechServer.ts';
import { speak } from './spokenTones.ts';
import { violationsOf } from './violations.ts';

/** Nobody presses faster than that, and nothing is said until everything listens. */
const SILENCE_MS = 4000;

const PART =
  'we went up early. the lake lay calm. a heron flew by. nobody said a word. then fog came down.';
const MINUTE = `${PART} ${PART} my dog ran ahead. that was in june. we go again in 2018.`;

/** With a microphone that hears `said`, and a server that writes down what it hears. */
const test = journey.extend<{ said: string }, { speech: OwnSpeechServer }>({
  said: [PART, { option: true }],
  speech: [
    async ({ browser }, use) => {
      const speech = await startSpeechServer(browser);
      await use(speech);
      await speech.stop();
    },
    { scope: 'worker' },
  ],
  service: [
    async ({ speech }, use) => {
      const service = await startOwnService(undefined, ['--transcribe', speech.address]);
      await use(service);
      await service.stop();
    },
    { scope: 'worker' },
  ],
  context: async ({ playwright, baseURL, said }, use) => {
    const sound = join(tmpdir(), `said-${crypto.randomUUID()}.wav`);
    await writeFile(sound, speak(said, SILENCE_MS));
    const browser = await playwright.chromium.launch({
      args: [
        '--use-fake-device-for-media-stream',
        '--use-fake-ui-for-media-stream',
        `--use-file-for-fake-audio-capture=${sound}%noloop`,
      ],
    });
    const context = await browser.newContext({ baseURL: baseURL ?? '', locale: 'en' });
    const shownKeys = await watchShownKeys(context);
    await use(context);
    expect([...shownKeys], 'keys that a page showed in place of their texts').toEqual([]);
    await browser.close();
    await rm(sound);
  },
});

const microphone = (page: Page) => page.getByRole('button', { name: /^(Dictate|End dictation)$/ });

/** Settles once the microphone has heard all of it. */
async function untilSaid(page: Page, said: string): Promise<void> {
  const seconds = speak(said, SILENCE_MS).length / 96_000;
  const recorded = async () => {
    const time = await page
      .locator('[data-dictation]')
      .getByText(/^\d\d:\d\d$/)
      .textContent();
    const [minutes = 0, rest = 0] = time?.split(':').map(Number) ?? [];
    return minutes * 60 + rest;
  };
  await expect.poll(recorded, { timeout: 120_000 }).toBeGreaterThan(seconds);
}

/** Shorter takes, for a shorter test: the service says how much it listens to at once. */
const listenBriefly = (page: Page) =>
  page.route('**/v1/audio/availability', (route) =>
    route.fulfill({ json: { speech: true, transcription: true, windowSeconds: 14 } }),
  );

test.describe('a minute of speech', () => {
  test.use({ said: MINUTE });

  test('is written down letter for letter, where it was begun', async ({
    signedIn: page,
    speech,
  }) => {
    test.setTimeout(240_000);
    const elsewhere = new URL(await begin(page, 'Hello')).pathname;
    const address = await begin(page, 'Hello again');
    await composerOf(page).fill('On Sunday');
    speech.fail('audio/ogg', 'refuses', 'breaks off');
    await microphone(page).click();
    await expect(page.getByText('the lake')).toBeVisible({ timeout: 60_000 });

    // Somebody looks something up meanwhile.
    await page.locator(`a[href="${elsewhere}"]`).first().click();
    await expect(page.getByText('Dictation for another conversation')).toBeVisible();
    await page.goBack();
    await page.waitForURL(address);
    await page.setViewportSize({ width: 360, height: 740 });
    expect(await violationsOf(page)).toEqual([]);

    await untilSaid(page, MINUTE);
    // Nobody has read it yet, so it is not sent.
    await composerOf(page).press('Enter');
    await expect(composerOf(page)).toHaveValue(`On Sunday ${MINUTE}`, { timeout: 60_000 });
    await expect(page.locator('.dv-msg-moi')).toHaveCount(1);
  });
});

const encoders: Readonly<Record<string, () => void>> = {
  'without an encoder': () => void Reflect.deleteProperty(window, 'AudioEncoder'),
  'with an encoder that breaks': () => {
    let encoded = 0;
    window.AudioEncoder = class extends AudioEncoder {
      readonly #told: AudioEncoderInit;
      constructor(told: AudioEncoderInit) {
        super(told);
        this.#told = told;
      }
      override encode(data: AudioData) {
        encoded += 1;
        if (encoded < 700) return super.encode(data);
        this.close();
        this.#told.error(new DOMException('The codec is gone.', 'EncodingError'));
      }
    };
  },
};

for (const [encoder, changeIt] of Object.entries(encoders)) {
  test(`every letter is written down ${encoder}`, async ({ signedIn: page }) => {
    await page.addInitScript(changeIt);
    await listenBriefly(page);
    await begin(page, 'Hello');
    await microphone(page).click();
    await untilSaid(page, PART);
    await microphone(page).click();
    await expect(composerOf(page)).toHaveValue(PART, { timeout: 30_000 });
  });
}

test.describe('a sentence', () => {
  const said = 'we went up early.';
  test.use({ said });

  test('that could not be written down leaves a gap, and is found later', async ({
    signedIn: page,
    speech,
  }) => {
    await begin(page, 'Hello');
    await composerOf(page).fill('On Sunday');
    await microphone(page).click();
    await untilSaid(page, said);
    speech.fail('audio/ogg', ...Array<'refuses'>(4).fill('refuses'));
    await microphone(page).click();
    await expect(composerOf(page)).toHaveValue(/^On Sunday .*\[…\]$/, { timeout: 30_000 });
    await composerOf(page).press('End');
    await composerOf(page).pressSequentially(' Then we ate.');
    await page.getByRole('alert').getByRole('button', { name: 'Try again' }).click();
    await expect(composerOf(page)).toHaveValue(`On Sunday ${said} Then we ate.`);
    await expect(page.getByRole('alert')).toBeHidden();
  });
});
