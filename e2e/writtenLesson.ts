import type { Page } from '@playwright/test';
import { expect } from './journey.ts';

/** Where a lesson is written. */
export const text = (page: Page) => page.getByRole('textbox', { name: 'Text of the lesson' });

/** From the library, with this template; answers the id of its artefact. */
export async function beginLesson(page: Page, template: RegExp): Promise<string> {
  await page.goto('/library');
  await page.getByRole('button', { name: 'Add' }).press('Enter');
  await page.getByRole('menuitem', { name: 'Lesson' }).press('Enter');
  await page.getByRole('button', { name: template }).press('Enter');
  await page.waitForURL(/\/artifact\//);
  await expect(text(page)).toBeEditable();
  return new URL(page.url()).pathname.split('/').at(-1) ?? '';
}

/** Somebody asks the agent for something below the lesson. */
export async function askAgent({ request }: Page, id: string, words: string): Promise<void> {
  const comment = { clientId: crypto.randomUUID(), body: `@Dovrane ${words}` };
  await request.post(`/v1/library-artifacts/${id.replace(/^art_/, '')}/comments`, {
    data: { ...comment, mentions: [{ kind: 'agent' }] },
    failOnStatusCode: true,
  });
}
