import type { Locator, Page } from '@playwright/test';
import { expect, test } from './journey.ts';

/** Answers what an agent asks, on its card. */
type Answer = (page: Page, card: Locator) => Promise<void>;

const press =
  (name: string): Answer =>
  (_, card) =>
    card.getByRole('button', { name, exact: true }).click();

interface Question {
  /** Plays the part of the agent. */
  scenario: string;
  /** On the card. */
  asks: string;
  answer: Answer;
  /** What the agent makes of the answer. */
  says: string;
  /** What the history of the run keeps of it. */
  kept: string;
}

const QUESTIONS: readonly Question[] = [
  {
    scenario: 'askPlan',
    asks: 'A plan is proposed',
    answer: press('Approve'),
    says: 'You agreed',
    kept: 'Your answer: Approve',
  },
  {
    scenario: 'askQuestions',
    asks: 'The agent has questions',
    async answer(page, card) {
      await card.getByText('Adults').click();
      await press('Next')(page, card);
      await card.getByText('Fishing').click();
      await card.getByText('The Moon').click();
      await press('Next')(page, card);
      await press('Send to the agent')(page, card);
    },
    says: 'So this is the lesson: Adults; Fishing | The Moon.',
    kept: 'Your answer: Adults; Fishing | The Moon; –',
  },
  {
    scenario: 'askValue',
    asks: 'At which address is the tide table?',
    async answer(page, card) {
      await card.getByRole('textbox').fill('tides');
      await card.getByRole('textbox').press('Enter');
      await expect(card.getByRole('alert')).toContainText('Write a full address');
      await card.getByRole('textbox').fill('https://tides.example');
      await card.getByRole('textbox').press('Enter');
      const settings = cards(page).filter({ hasText: 'as JSON' });
      await settings.getByRole('textbox').fill(' { "harbours": 3 } ');
      await press('Send to the agent')(page, settings);
    },
    says: 'So I read the tides here: https://tides.example',
    kept: 'Your answer: https://tides.example',
  },
  {
    scenario: 'askForm',
    asks: 'Your course',
    async answer(page, card) {
      // The form takes the place of the composer, and the focus that was there.
      await page.keyboard.press('Tab');
      await expect(card.getByRole('button', { name: 'Calm' })).toBeFocused();
      await expect(card.getByRole('button', { name: 'Prepare the course' })).toBeDisabled();
      await card.getByRole('button', { name: 'Lively' }).click();
      await card.getByRole('button', { name: 'Regatta' }).click();
      await card.getByRole('button', { name: 'Decide for me' }).click();
      await card.getByRole('slider').fill('45');
      await card.getByRole('textbox', { name: 'Line 1' }).press('Enter');
      await card.getByRole('textbox', { name: 'Line 2' }).fill('Tie a bowline');
      const handle = card.getByRole('button', { name: 'Move line 2', exact: true });
      await handle.press('ArrowUp');
      // The entry that moved keeps the focus, there and back again.
      await page.keyboard.press('ArrowDown');
      await page.keyboard.press('ArrowUp');
      await press('Prepare the course')(page, card);
    },
    says: 'in lessons of 45 minutes. Goals: Tie a bowline, Read a tide table.',
    kept: 'Goals: Tie a bowline, Read a tide table',
  },
  {
    scenario: 'askSecret',
    asks: 'The agent needs a secret',
    async answer(_, card) {
      await card.getByLabel('Value').fill('correct-horse');
      await card.getByLabel('Value').press('Enter');
    },
    says: 'All I know of it is its name: HARBOUR_TOKEN.',
    kept: 'Your answer: Save',
  },
  {
    scenario: 'askDocument',
    asks: 'Give the agent access',
    answer: press('Give access'),
    says: 'You agreed',
    kept: 'Your answer: Give access',
  },
  {
    scenario: 'askCommand',
    asks: 'Your approval is needed',
    async answer(page, card) {
      await press('Don’t ask me this again')(page, card);
      await press('Approve in this conversation')(page, card);
    },
    says: '3 4 17 notes.md',
    kept: 'Your answer: Approve in this conversation · bash(wc:*)',
  },
  {
    scenario: 'askPurchase',
    asks: 'Buy from Rope & Sail',
    async answer(page, card) {
      await press('Check')(page, card);
      const browser = page.getByRole('dialog', { name: 'The agent’s browser' });
      const picture = browser.getByRole('img');
      const before = await picture.getAttribute('src');
      await clickIn(picture, { x: 540 / 960, y: 420 / 600 });
      await expect(picture).not.toHaveAttribute('src', before ?? '');
      await browser.getByRole('button', { name: 'Give back to the agent' }).last().click();
      await press('Buy for CHF 30.50')(page, card);
    },
    says: 'Delivery: To be picked up at the harbour.',
    kept: 'Your answer: Approve',
  },
  {
    scenario: 'askLink',
    asks: 'Create a link to “Tides.docx”',
    async answer(page, card) {
      await press('Approve')(page, card);
      const panel = page.getByRole('article', { name: 'A link to send on' });
      await panel.getByRole('button', { name: 'Copy' }).click();
      await expect(panel.getByRole('textbox')).toHaveValue('https://drive.example/s/tides');
      await press('Close')(page, panel);
    },
    says: 'You agreed',
    kept: 'Your answer: Approve',
  },
];

for (const { scenario, asks, answer, says, kept } of QUESTIONS) {
  test(`${scenario} is asked, answered and read back`, async ({ signedIn: page, context }) => {
    const address = await play(page, scenario);
    const card = cards(page).filter({ hasText: asks });
    const other = await context.newPage();
    await other.goto(address);
    await expect(cards(other).filter({ hasText: asks })).toBeVisible();

    // It is said for a moment only.
    const told = expect(answeredElsewhere(other).first()).toBeVisible();
    await answer(page, card);
    await told;
    await expect(card).toBeHidden();
    await expect(transcript(page)).toContainText(says);
    await expect(answeredElsewhere(page)).toBeHidden();
    await expect(cards(other)).toHaveCount(0);

    await other.goto(address);
    await expect(transcript(other)).toContainText(says);
    await expect(cards(other)).toHaveCount(0);
    await other.getByRole('link', { name: 'See how this answer came about' }).last().click();
    const run = other.getByRole('region', { name: 'How this answer came about' });
    await run.getByRole('button', { name: 'Received your answer' }).first().click();
    await expect(run).toContainText(kept);
  });
}

test('what was entered in a question stays in the tab until it is closed, but for secrets', async ({
  signedIn: page,
}) => {
  const address = await play(page, 'askForm');
  await cards(page).getByRole('button', { name: 'Lively' }).click();
  await cards(page).getByRole('slider').fill('45');
  const secret = await play(page, 'askSecret');
  await cards(page).getByLabel('Value').fill('correct-horse');

  await page.goto(address);
  await expect(cards(page).getByRole('button', { name: 'Lively' })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
  await expect(cards(page).getByRole('slider')).toHaveValue('45');
  const kept = () => page.evaluate(() => JSON.stringify(sessionStorage));
  expect(await kept()).toContain('dovrane.entered.answers.');
  await press('Cancel')(page, cards(page));
  await expect.poll(kept).not.toContain('dovrane.entered.answers.');

  await page.goto(secret);
  await expect(cards(page).getByLabel('Value')).toHaveValue('');
  expect(await kept()).not.toContain('correct-horse');
});

test('a question folds to a line, and its plan stays readable once it is answered', async ({
  signedIn: page,
}) => {
  await play(page, 'askPlan');
  const fold = page.getByRole('button', { name: 'The agent is waiting' });
  await fold.click();
  await expect(cards(page)).toBeHidden();
  await fold.click();
  await press('Approve')(page, cards(page));
  await expect(cards(page)).toHaveCount(0);
  for (const reload of [false, true]) {
    if (reload) await page.reload();
    await expect(transcript(page)).toContainText('Your answer: Approve');
    await expect(transcript(page).getByText('Compare the times of three harbours')).toBeVisible();
    await expect(transcript(page).getByText('Collect the tables')).toBeVisible();
  }
});

test('the first answer wins, and who answers after it learns that', async ({
  signedIn: page,
  context,
}) => {
  const other = await context.newPage();
  await other.goto(await play(page, 'askPlan'));
  await other.route('**/resolve', async (route) => {
    await expect(transcript(page)).toContainText('You said no');
    await route.continue();
  });
  await press('Approve')(other, cards(other));
  await press('Reject')(page, cards(page));
  await expect(answeredElsewhere(other)).toBeVisible();
  await expect(transcript(other)).toContainText('You said no');
});

test('of several questions, each may be answered in another window', async ({
  signedIn: page,
  context,
}) => {
  const other = await context.newPage();
  await other.goto(await play(page, 'askValue'));
  await expect(cards(other)).toHaveCount(2);
  await press('Cancel')(page, cards(page).first());
  await expect(cards(other)).toHaveCount(1);
  await press('Cancel')(other, cards(other));
  await expect(cards(page)).toHaveCount(0);
  await expect(transcript(page)).toContainText('Without an address I keep to what I know.');
});

test('a double click answers one question, and not the one that takes its place', async ({
  signedIn: page,
}) => {
  await play(page, 'askFolders');
  await expect(cards(page)).toHaveCount(5);
  const refuse = cards(page).last().getByRole('button', { name: 'Don’t allow' });
  // The pointer stays where it is.
  await refuse.click();
  await expect(cards(page)).toHaveCount(4);
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });
  await press('Don’t allow')(page, cards(page).first());
  await expect(cards(page)).toHaveCount(3);
});

test('a pasted secret goes to the vault, and only its name into the message', async ({
  signedIn: page,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await openThread(page);
  const field = page.getByRole('textbox', { name: 'Write a message' });
  const token = `ghp_${'aB3dE5fG7hJ9kL1mN2pQ4rS6tU8vW0xY1z2A'}`;
  await page.evaluate((text) => navigator.clipboard.writeText(text), `Use ${token} for it`);
  await field.press('ControlOrMeta+v');
  await page.getByLabel('Name of the secret').fill('MY_TOKEN');
  await page.getByRole('button', { name: 'Keep as a secret' }).click();
  await expect(field).toHaveValue('Use $MY_TOKEN for it');
  const kept = await page.request.get('/v1/secrets/MY_TOKEN');
  expect(await kept.text()).not.toContain(token);

  // The next one is offered under a name of its own, and may be pasted all the same.
  await field.fill('');
  await field.press('ControlOrMeta+v');
  await expect(page.getByLabel('Name of the secret')).toHaveValue('REPOSITORY_TOKEN');
  await page.getByRole('button', { name: 'Paste' }).click();
  await expect(field).toHaveValue(`Use ${token} for it`);
});

const answeredElsewhere = (page: Page) =>
  page.getByRole('status').filter({ hasText: 'answered in another window' });
const cards = (page: Page) => page.getByRole('region', { name: 'The agent is waiting' });
const transcript = (page: Page) => page.getByRole('main');

/** Opens a new conversation and gives its address. */
async function openThread(page: Page): Promise<string> {
  const thread = await (await page.request.post('/v1/threads', { data: {} })).json();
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
