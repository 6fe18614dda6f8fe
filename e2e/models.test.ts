import { busyFor, refusesKeyAfter, type Manner } from '../service/modelManners.ts';
import { startTestModel, type Answers } from '../service/testModel.ts';
import { begin, say } from './conversation.ts';
import { expect, test as base } from './journey.ts';
import { startOwnService, type OwnService } from './service.ts';

interface Played {
  address: string;
  /** From now on. */
  behave(manner: Manner): void;
}

const test = base.extend<object, { model: Played; service: OwnService }>({
  model: [
    async ({}, use) => {
      const good: Answers = () => ['Good day.'];
      let answers = good;
      const { address, stop } = await startTestModel((...asked) => answers(...asked));
      await use({ address, behave: (manner) => (answers = manner(good)) });
      stop();
    },
    { scope: 'worker' },
  ],
  service: [
    async ({ model }, use) => {
      const service = await startOwnService(undefined, ['--llm', model.address]);
      await use(service);
      await service.stop();
    },
    { scope: 'worker' },
  ],
});

test('a refused key is told of on the very first message, each time', async ({
  signedIn: page,
  model,
}) => {
  await page.goto('/');
  const menu = page.getByRole('navigation', { name: 'Main menu' });
  for (let time = 1; time <= 20; time += 1) {
    // The run ends before, between and after the first readings of the page.
    model.behave(refusesKeyAfter(time * 10));
    await menu.getByRole('link', { name: 'New conversation' }).click();
    await page.waitForURL((url) => !url.pathname.startsWith('/thread'));
    await say(page, 'Hello');
    await page.waitForURL('**/thread/*');
    await expect(page.getByText(/does not accept the key/), `time ${time}`).toBeVisible();
  }
});

test('a busy model is waited for, and the person reads until when', async ({
  signedIn: page,
  model,
}) => {
  model.behave(busyFor(4));
  await begin(page, 'Hello');
  await expect(page.getByText('Waiting for the model')).toBeVisible();
  await expect(page.getByText(/until \d\d:\d\d:\d\d/)).toBeVisible();
  await expect(page.getByText('Good day.')).toBeVisible();
  await expect(page.getByText('Waiting for the model')).toBeHidden();
  // All levels ask the same model here, which has the name that its server gives it.
  await page.getByRole('button', { name: 'Model: Flash · small' }).click();
  await expect(page.getByRole('menuitemradio').first()).toBeVisible();
  await expect(page.getByRole('menuitemradio', { name: /Nano/ })).toBeHidden();
});
