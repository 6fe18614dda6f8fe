import type { Browser, Locator, Page } from '@playwright/test';
import { beginActivity, canvas, makeDeck, slides, textOf, write } from './editedDeck.ts';
import { expect, test } from './journey.ts';
import { startOwnService, type OwnService } from './service.ts';
import { noteRequests } from './requests.ts';
import { newAddress, signIn } from './signIn.ts';

test('two people write in one text box, through a lost network and a killed service', async ({
  browser,
}) => {
  const service = await startOwnService();
  const { ada, bo } = await openDeck(browser, service);
  await write(ada, 'Bees');
  await expect(textOf(bo)).toHaveText('Bees');
  // One letter, which is always one step to take back.
  await write(bo, '?');
  await expect(textOf(ada)).toHaveText('Bees?');
  // Her caret stands where it stood, though he wrote behind it.
  await ada.bringToFront();
  await ada.keyboard.type(' and wasps');
  await expectBoth(ada, bo, 'Bees and wasps?');
  await bo.bringToFront();
  await bo.keyboard.press('Control+z');
  await expectBoth(ada, bo, 'Bees and wasps');

  await bo.context().setOffline(true);
  await bo.keyboard.type(', from the train');
  await write(ada, '!');
  await bo.context().setOffline(false);
  await expect(textOf(ada)).toContainText('from the train');
  await expect(textOf(bo)).toContainText('!');

  const restart = service.restart('kill');
  await write(bo, ' During the fall.');
  await restart;
  await expect(textOf(ada)).toContainText('During the fall.');
  await service.stop();
});

test('words outlive a tab that crashes while the service is away, and come back once', async ({
  browser,
}) => {
  const service = await startOwnService();
  const { ada, bo } = await openDeck(browser, service);
  await write(ada, 'Bees');
  await expectBoth(ada, bo, 'Bees');
  await ada.locator('[data-save="saved"]').waitFor();
  if (service.pid) process.kill(service.pid, 'SIGKILL');
  await write(ada, ' and wasps');
  const [address, context] = [ada.url(), ada.context()];
  await ada.close();
  await service.restart('kill');
  const again = await context.newPage();
  await again.goto(address);
  await canvas(again).waitFor();
  await expectBoth(again, bo, 'Bees and wasps');
  await again.locator('[data-save="saved"]').waitFor();
  await service.stop();
});

test('two people write questions into one quiz, both with its card open', async ({
  browser,
  service,
  email,
}) => {
  const { ada, bo } = await openDeck(browser, service, email);
  const ask = async (card: Locator, question: string) => {
    await card.getByRole('textbox', { name: /^Question \d/ }).fill(question);
    await card.getByRole('textbox', { name: 'Answer 1' }).fill('Six');
    await card.getByRole('textbox', { name: 'Answer 2' }).fill('Eight');
  };
  const save = (card: Locator) => card.getByRole('button', { name: 'Save', exact: true }).click();
  await ada.bringToFront();
  const hers = await beginActivity(ada, 'Questions', 'Quiz');
  await ask(hers, 'How many legs?');
  await save(hers);
  await expect(textOf(bo)).toContainText('How many legs?');

  await ada.keyboard.press('Enter');
  await hers.getByRole('button', { name: 'Add a question' }).click();
  await ask(hers, 'How many wings?');
  await bo.bringToFront();
  await canvas(bo).dblclick();
  const his = bo.getByRole('dialog', { name: 'Quiz', exact: true });
  await his.getByRole('button', { name: 'Add a question' }).click();
  await ask(his, 'How many eyes?');
  await save(hers);
  await expect(his.getByRole('button', { name: 'How many wings?' })).toBeVisible();
  await save(his);
  for (const question of ['legs', 'wings', 'eyes']) {
    await expect(textOf(ada)).toContainText(`How many ${question}?`);
  }
});

test('a slide comes back with what others wrote in it, and an agent’s work goes without theirs', async ({
  browser,
  service,
  email,
}) => {
  const { ada, bo, id } = await openDeck(browser, service, email);
  await ada.bringToFront();
  await ada.getByRole('button', { name: 'New slide', exact: true }).click();
  await ada.getByRole('menuitem', { name: 'Title only' }).click();
  await slides(bo).nth(1).click();
  await write(bo, 'Honey');
  await expect(textOf(ada)).toHaveText('Honey');
  await slides(ada).nth(1).press('Delete');
  await expect(slides(bo)).toHaveCount(1);
  await ada.getByRole('button', { name: 'Undo' }).click();
  await slides(bo).nth(1).click();
  await expect(textOf(bo)).toHaveText('Honey');

  await callAgent(ada, id);
  await expect(bo.getByText(/agent changed the presentation/)).toBeVisible();
  await expect(slides(bo)).toHaveCount(3);
  await write(bo, ' and wax');
  await ada.getByRole('button', { name: 'Take the changes back' }).click();
  await expect(slides(bo)).toHaveCount(2);
  await expectBoth(ada, bo, 'Honey and wax');
});

test('an older version comes back under those who write, and whoever was away decides', async ({
  browser,
  service,
  email,
}) => {
  const { ada, bo, id } = await openDeck(browser, service, email);
  await write(ada, 'Bees');
  await expectBoth(ada, bo, 'Bees');
  await ada.locator('[data-save="saved"]').waitFor();
  await restore(ada, id);
  await expectBoth(ada, bo, '');
  await write(bo, 'Wasps');
  await expectBoth(ada, bo, 'Wasps');

  for (const [choice, text] of [
    ['Keep mine', 'Wasps and hornets'],
    ['Open the other version', ''],
  ] as const) {
    await bo.locator('[data-save="saved"]').waitFor();
    await bo.context().setOffline(true);
    await write(bo, ' and hornets');
    await restore(ada, id);
    await bo.context().setOffline(false);
    await bo.getByRole('button', { name: choice }).click();
    if (text === '') await bo.getByRole('dialog').getByRole('button', { name: choice }).click();
    await expectBoth(ada, bo, text);
  }
});

test('what an older version took away does not come back with whoever is in no room', async ({
  browser,
  service,
  email,
}) => {
  const { ada, bo, id } = await openDeck(browser, service, email);
  await bo.route('**/sync-token', (route) => route.abort());
  await bo.reload();
  await canvas(bo).waitFor();
  await write(bo, 'Bees');
  await expectBoth(ada, bo, 'Bees');
  await bo.locator('[data-save="saved"]').waitFor();
  await bo.context().setOffline(true);
  await write(bo, ' and wasps');
  await restore(ada, id);
  await bo.context().setOffline(false);
  await bo.getByRole('button', { name: 'Keep mine' }).waitFor();
  await expect(textOf(ada)).toHaveText('');
});

test('whoever only reads also sees what was written while the deck came', async ({
  browser,
  service,
  email,
}) => {
  const { ada, bo, id, open } = await openDeck(browser, service, email);
  const reader = newAddress('cy');
  const cy = await open(reader);
  const target = { targetType: 'artifact', targetId: id, docTitle: 'Bees' };
  const data = { ...target, email: reader, permission: 'viewer' };
  expect((await ada.request.post('/v1/access/invites', { data })).ok()).toBe(true);
  const written = Promise.withResolvers<void>();
  const asked = Promise.withResolvers<void>();
  await cy.route('**/presentation.dvo', async (route) => {
    const response = await route.fetch();
    asked.resolve();
    await written.promise;
    await route.fulfill({ response });
  });
  await cy.goto(ada.url());
  await asked.promise;
  // Pages tell now and then what they have: what all have is left out for those who only read.
  const told = () => ada.waitForTimeout(2500);
  await write(ada, 'Bees');
  await expectBoth(ada, bo, 'Bees');
  await told();
  await write(bo, ' and wax');
  await expectBoth(ada, bo, 'Bees and wax');
  await told();
  written.resolve();
  await expect(textOf(cy)).toHaveText('Bees and wax');
  await write(ada, '!');
  await expect(textOf(cy)).toHaveText('Bees and wax!');
});

test('a letter makes one version, and whoever sees it arrive asks for nothing', async ({
  browser,
  service,
  email,
}) => {
  const { ada, bo, id } = await openDeck(browser, service, email);
  await write(ada, 'Bee');
  await expectBoth(ada, bo, 'Bee');
  await Promise.all([ada, bo].map((page) => noteRequests(page).untilQuiet()));
  const before = await headOf(ada, id);

  const notes = [ada, bo].map(noteRequests);
  await ada.bringToFront();
  await ada.keyboard.type('s');
  await expectBoth(ada, bo, 'Bees');
  await ada.locator('[data-save="saved"]').waitFor();
  await Promise.all(notes.map(({ untilQuiet }) => untilQuiet()));
  const asked = notes.map((note) =>
    note.asked.map((request) => `${request.method()} ${request.url().split('/').at(-1)}`),
  );
  expect(asked).toEqual([['PUT presentation.dvo', 'PUT cover.webp'], []]);
  expect(await headOf(ada, id)).toBe(before + 1);

  // The list of versions is read once somebody opens it.
  await bo.getByRole('button', { name: 'Versions' }).click();
  await expect(bo.getByText(/ · current · /)).toContainText(`${before + 1} `);
});

test('the card of a deck shows its first slide, and follows whoever changes that', async ({
  browser,
  service,
  email,
}) => {
  const { ada, bo, id } = await openDeck(browser, service, email);
  const asked: string[] = [];
  bo.on('request', (request) => {
    if (request.url().includes('/covers?')) asked.push(request.url());
  });
  await bo.goto('/library/mine?view=grid');
  const card = bo.locator(`img[src*="${id}"]`);
  const width = () => card.evaluate((image: HTMLImageElement) => image.naturalWidth);
  // Nobody has written there, so no editor has stored a picture.
  await expect.poll(width).toBe(640);
  expect(asked).toHaveLength(1);
  const before = await card.getAttribute('src');
  await write(ada, 'Bees');
  await expect(card).toHaveAttribute('src', /cover\.webp/);
  await expect.poll(width).toBe(640);
  expect(await card.getAttribute('src')).not.toBe(before);
});

async function headOf({ request }: Page, id: string): Promise<number> {
  const answer = await request.get(`/v1/library-artifacts/${id}/manifest`);
  return (await answer.json()).headVersion;
}

/** The first version of a deck comes back. */
async function restore(page: Page, id: string): Promise<void> {
  const address = `/v1/library-artifacts/${id}`;
  // The room may store what was just written between the two.
  await expect(async () => {
    const { headVersion } = await (await page.request.get(`${address}/manifest`)).json();
    const data = { version: 1, expectedHead: headVersion };
    const answer = await page.request.post(`${address}/restore`, { data });
    expect(await answer.json()).toMatchObject({ changed: true });
  }).toPass();
  await expect(textOf(page)).toHaveText('');
}

/** Two browsers of one person, with a new deck. */
async function openDeck(
  browser: Browser,
  { address: baseURL }: OwnService,
  email = 'ada@example.org',
) {
  const open = async (address = email) => {
    const page = await (await browser.newContext({ baseURL })).newPage();
    await page.goto('/native/sign-in');
    await signIn(page, address);
    return page;
  };
  const ada = await open();
  const id = await makeDeck(ada);
  const bo = await open();
  await bo.goto(ada.url());
  await canvas(bo).waitFor();
  return { ada, bo, id, open };
}

async function expectBoth(ada: Page, bo: Page, text: string) {
  await expect(textOf(ada)).toHaveText(text);
  await expect(textOf(bo)).toHaveText(text);
}

async function callAgent({ request }: Page, id: string): Promise<void> {
  const asked = { body: '@Dovrane what comes next?', mentions: [{ kind: 'agent' }] };
  const data = { clientId: crypto.randomUUID(), ...asked };
  const answer = await request.post(`/v1/library-artifacts/${id}/comments`, { data });
  expect(await answer.json()).toMatchObject({ agent: { handedOver: true } });
}
