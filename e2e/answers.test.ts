import type { Locator, Page } from '@playwright/test';
import { expect, test } from './journey.ts';

/** Answers what an agent asks, on its card. */
type Answer = (page: Page, card: Locator) => Promise<void>;

const press =
  (name: string): Answer =>
  (_, card) =>
    card.getByRole('button', { name, exact: true }).click();

const KINDS: readonly [scenario: string, asks: string, answer: Answer, says: string][] = [
  ['askPlan', 'A plan is proposed', press('Approve'), 'You agreed'],
  ['askPlan', 'A plan is proposed', press('Reject'), 'You said no'],
  [
    'askQuestions',
    'The agent has questions',
    async (_, card) => {
      await card.getByText('Adults').click();
      await press('Next')(_, card);
      await card.getByText('Fishing').click();
      await card.getByText('The Moon').click();
      await press('Next')(_, card);
      await press('Send to the agent')(_, card);
    },
    'So this is the lesson: Adults; Fishing | The Moon.',
  ],
  [
    'askValue',
    'At which address is the tide table?',
    async (page, card) => {
      await card.getByRole('textbox').fill('tides');
      await card.getByRole('textbox').press('Enter');
      await expect(card.getByRole('alert')).toContainText('Write a full address');
      await card.getByRole('textbox').fill('https://tides.example');
      await card.getByRole('textbox').press('Enter');
      const settings = cards(page).filter({ hasText: 'as JSON' });
      await settings.getByRole('textbox').fill(' { "harbours": 3 } ');
      await press('Send to the agent')(page, settings);
    },
    'So I read the tides here: https://tides.example',
  ],
  [
    'askForm',
    'Your course',
    async (_, card) => {
      await expect(card.getByRole('button', { name: 'Prepare the course' })).toBeDisabled();
      await card.getByRole('button', { name: 'Lively' }).click();
      await card.getByRole('button', { name: 'Regatta' }).click();
      await card.getByRole('button', { name: 'Decide for me' }).click();
      await card.getByRole('slider').fill('45');
      await card.getByRole('textbox', { name: 'Line 1' }).press('Enter');
      await card.getByRole('textbox', { name: 'Line 2' }).fill('Tie a bowline');
      await card.getByRole('button', { name: 'Move line 2', exact: true }).press('ArrowUp');
      await press('Prepare the course')(_, card);
    },
    'in lessons of 45 minutes. Goals: Tie a bowline, Read a tide table.',
  ],
  [
    'askSecret',
    'The agent needs a secret',
    async (_, card) => {
      await card.getByLabel('Value').fill('correct-horse');
      await card.getByLabel('Value').press('Enter');
    },
    'All I know of it is its name: HARBOUR_TOKEN.',
  ],
  ['askSecret', 'The agent needs a secret', press('Don’t give it'), 'You said no'],
  ['askDocument', 'Give the agent access', press('Give access'), 'You agreed'],
  ['askCommand', 'Your approval is needed', press('Approve'), '3 4 17 notes.md'],
  [
    'askPurchase',
    'Buy from Rope & Sail',
    async (page, card) => {
      await press('Check')(page, card);
      const browser = page.getByRole('dialog', { name: 'The agent’s browser' });
      const picture = browser.getByRole('img');
      const before = await picture.getAttribute('src');
      await clickIn(picture, { x: 540 / 960, y: 420 / 600 });
      await expect(picture).not.toHaveAttribute('src', before ?? '');
      await browser.getByRole('button', { name: 'Give back to the agent' }).last().click();
      await press('Buy for CHF 30.50')(page, card);
    },
    'Delivery: To be picked up at the harbour.',
  ],
  [
    'askLink',
    'Create a link to “Tides.docx”',
    async (page, card) => {
      await press('Approve')(page, card);
      const panel = page.getByRole('article', { name: 'The link is ready' });
      await panel.getByRole('button', { name: 'Copy' }).click();
      await expect(panel.getByRole('textbox')).toHaveValue('https://drive.example/s/tides');
      await press('Close')(page, panel);
    },
    'You agreed',
  ],
];

for (const [scenario, asks, answer, says] of KINDS) {
  test(`${scenario} is asked, answered and read back: “${says}”`, async ({ signedIn: page }) => {
    const address = await play(page, scenario);
    const card = cards(page).filter({ hasText: asks });
    await answer(page, card);
    await expect(card).toBeHidden();
    await expect(transcript(page)).toContainText(says);
    await expect(page.getByRole('button', { name: 'Stop' })).toBeHidden();

    await page.goto(address);
    await expect(transcript(page)).toContainText(says);
    await expect(cards(page)).toHaveCount(0);
  });
}

test('the first answer wins, and a page that was slower learns it', async ({
  signedIn: page,
  context,
}) => {
  const address = await play(page, 'askValue');
  const other = await context.newPage();
  await other.goto(address);
  await expect(cards(other)).toHaveCount(2);

  const field = { name: 'At which address is the tide table?' };
  await other.getByRole('textbox', field).fill('https://slow.example');
  await page.getByRole('textbox', field).fill('https://quick.example');
  await page.getByRole('textbox', field).press('Enter');
  await expect(other.getByRole('status')).toContainText('answered in another window');
  await expect(cards(other)).toHaveCount(1);

  // The second question is still open everywhere; either page may answer it.
  await expect(cards(page)).toHaveCount(1);
  await press('Cancel')(other, cards(other));
  await expect(cards(page)).toHaveCount(0);
  await expect(transcript(page)).toContainText('https://quick.example');
});

test('a pasted secret goes to the vault, and only its name into the message', async ({
  signedIn: page,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await openThread(page);
  const field = page.getByRole('textbox');
  const token = `ghp_${'aB3dE5fG7hJ9kL1mN2pQ4rS6tU8vW0xY1z2A'}`;
  await page.evaluate((text) => navigator.clipboard.writeText(text), `Use ${token} for it`);
  await field.press('ControlOrMeta+v');
  await page.getByLabel('Name of the secret').fill('MY_TOKEN');
  await page.getByRole('button', { name: 'Keep as a secret' }).click();
  await expect(field).toHaveValue('Use $MY_TOKEN for it');
  const kept = await page.request.get('/v1/secrets/MY_TOKEN');
  expect(await kept.text()).not.toContain(token);
});

const cards = (page: Page) => page.getByRole('region', { name: 'The agent is waiting' });
const transcript = (page: Page) => page.getByRole('main');

/** Opens a new conversation and gives its address. */
async function openThread(page: Page): Promise<string> {
  const thread = await page.evaluate(async () => {
    const headers = { 'Content-Type': 'application/json' };
    const made = await fetch('/v1/threads', { method: 'POST', headers, body: '{}' });
    return made.json();
  });
  const address = `/thread/${thread.id}`;
  await page.goto(address);
  return address;
}

async function play(page: Page, scenario: string): Promise<string> {
  const address = await openThread(page);
  await page.getByRole('textbox').fill(`/play ${scenario} Tides`);
  await page.getByRole('textbox').press('Enter');
  await expect(cards(page).first()).toBeVisible();
  return address;
}

/** Clicks at a point of a picture, given in parts of it, which is as large as its box allows. */
async function clickIn(picture: Locator, part: { x: number; y: number }): Promise<void> {
  const position = await picture.evaluate((image: HTMLImageElement, part) => {
    const { clientWidth, clientHeight, naturalWidth, naturalHeight } = image;
    const scale = Math.min(clientWidth / naturalWidth, clientHeight / naturalHeight);
    const [width, height] = [naturalWidth * scale, naturalHeight * scale];
    return {
      x: (clientWidth - width) / 2 + part.x * width,
      y: (clientHeight - height) / 2 + part.y * height,
    };
  }, part);
  await picture.click({ position });
}
