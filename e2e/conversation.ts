import type { Page } from '@playwright/test';
import * as v from 'valibot';
import type { Held } from '../service/common/heldAgents.ts';
import { expect } from './journey.ts';

const messagesSchema = v.array(
  v.object({ role: v.string(), content: v.string(), createdAt: v.string() }),
);

const runsSchema = v.array(v.object({ status: v.string() }));
const AT_WORK = new Set(['queued', 'in_progress']);

/** The field in which a person writes to an agent. */
export const composerOf = (page: Page) => page.getByRole('textbox').last();

/** Starts a conversation from the home page and gives its address. */
export async function begin(page: Page, words: string): Promise<string> {
  await page.goto('/');
  await say(page, words);
  await page.waitForURL('**/thread/*');
  return page.url();
}

export async function say(page: Page, words: string): Promise<void> {
  await composerOf(page).fill(words);
  await composerOf(page).press('Enter');
}

/** Stops agents that work at a human pace on their way: before they write on, or before whatever comes next. */
export async function holdAgents(page: Page, held: Held): Promise<void> {
  const address = new URL('/test/agents', page.url()).href;
  await page.request.post(address, { data: { held }, failOnStatusCode: true });
}

/**
 * Once no agent works in the conversation any more, every stored message is shown once, and nothing else is said.
 * Gives them in the page's order.
 */
export async function expectEachOnce(page: Page): Promise<string[]> {
  await expect(page.locator('.dv-msg-agent').last()).toBeVisible({ timeout: 60_000 });
  const { origin, pathname } = new URL(page.url());
  const read = async (list: string) =>
    (await page.request.get(`${origin}/v1${pathname}/${list}`)).json();
  let shown: string[] = [];
  // All of it again each time: what was just said may not be stored yet.
  await expect(async () => {
    await expect(page.getByRole('button', { name: 'Stop', exact: true })).toBeHidden();
    const runs = v.parse(runsSchema, await read('runs?limit=20'));
    expect(runs.filter(({ status }) => AT_WORK.has(status))).toEqual([]);
    const stored = v
      .parse(messagesSchema, await read('messages?limit=200'))
      .filter(({ role }) => role !== 'system')
      .map(({ role, content }) => `${role}:${lettersOf(content.replace(/^\d+\./gm, ''))}`);
    // What can be done with an answer stands below it.
    shown = (await messagesIn(page)).map(
      (text) => stored.find((one) => text.startsWith(one)) ?? `not stored: ${text}`,
    );
    expect(shown.toSorted()).toEqual(stored.toSorted());
  }).toPass({ timeout: 60_000 });
  return shown;
}

/** The agent has read every word that was said into its work. */
export async function expectAllRead(page: Page): Promise<void> {
  await expect(page.getByText('Not read yet')).toBeHidden();
}

/** What is said in the conversation as the page shows it, without spaces and signs. */
export async function messagesIn(page: Page): Promise<string[]> {
  return page.locator('.dv-msg-moi, .dv-msg-agent').evaluateAll((messages) =>
    messages.map((message) => {
      const role = message.classList.contains('dv-msg-moi') ? 'user' : 'assistant';
      return `${role}:${message.textContent.replace(/[^\p{L}\p{N}]+/gu, '')}`;
    }),
  );
}

function lettersOf(text: string): string {
  return text.replace(/[^\p{L}\p{N}]+/gu, '');
}
