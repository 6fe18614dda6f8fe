import { readFile } from 'node:fs/promises';
import { openDvPackage } from '@dovrane/engines/office/openDvPackage.ts';
import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { newAddress, signIn } from './signIn.ts';
import { askAgent, beginLesson, text } from './writtenLesson.ts';

test('a lesson is begun from a template, written by two people and an agent, and goes on elsewhere', async ({
  signedIn: ada,
  browser,
  email,
}, { outputDir }) => {
  const id = await beginLesson(ada, /Explain something/);
  await ada.keyboard.type('Bees');
  await expect(ada.getByRole('textbox', { name: 'Title of the lesson' })).toHaveValue('Bees');

  await expect(ada).toHaveTitle(/^Bees/);

  const context = await browser.newContext();
  const bo = await context.newPage();
  await bo.goto(new URL('/', ada.url()).href);
  await signIn(bo, email);
  await bo.goto(ada.url());
  await expect(text(bo)).toContainText('After this lesson');
  await expect(text(bo)).toBeEditable();

  const line = (page: Page) => text(page).locator('p', { hasText: 'everyday words' });
  await line(ada).click();
  await ada.keyboard.press('End');
  await ada.keyboard.type(' Slowly.');
  await expect(line(bo)).toContainText('Slowly.');

  // Without a network both write on, and find everything joined.
  await context.setOffline(true);
  await line(bo).click();
  await bo.keyboard.press('Home');
  await bo.keyboard.type('From the train: ');
  await ada.keyboard.type(' And kindly.');
  await context.setOffline(false);
  for (const page of [ada, bo]) {
    await expect(line(page)).toHaveText(/^From the train: .*Slowly\. And kindly\.$/);
  }
  await ada.keyboard.press('Control+z');
  await expect(line(bo)).not.toContainText('kindly');
  await expect(line(bo)).toContainText('From the train');

  await askAgent(ada, id, 'add a section about wasps');
  await expect(text(bo)).toContainText('Whoever can explain it', { timeout: 30_000 });
  await bo.getByRole('button', { name: 'Take back' }).click();
  await expect(text(ada)).not.toContainText('Whoever can explain it');
  await bo.getByRole('button', { name: 'Put back' }).click();
  await expect(text(ada)).toContainText('Whoever can explain it');

  await ada.getByRole('button', { name: 'File' }).click();
  const saving = ada.waitForEvent('download');
  await ada.getByRole('menuitem', { name: /\.dvf\)/ }).click();
  const path = `${outputDir}/bees.dvf`;
  await (await saving).saveAs(path);
  const packed = await readFile(path);
  expect(openDvPackage(packed).manifest).toMatchObject({ title: 'Bees' });
  expect(packed.includes('kindly')).toBe(false);

  const eve = await (await browser.newContext()).newPage();
  await eve.goto(new URL('/', ada.url()).href);
  await signIn(eve, newAddress('eve'));
  await beginLesson(eve, /Blank page/);
  await eve.getByRole('button', { name: 'File' }).click();
  const choosing = eve.waitForEvent('filechooser');
  await eve.getByRole('menuitem', { name: /Open a \.dvf/ }).click();
  await (await choosing).setFiles(path);
  await expect(line(eve)).toContainText('From the train');
  await expect(eve.getByRole('textbox', { name: 'Title of the lesson' })).toHaveValue('Bees');
  await eve.getByRole('button', { name: 'Undo' }).click();
  await expect(text(eve)).not.toContainText('From the train');
});

test('the editor starts on any page, with a lesson and a room of its own', async ({
  signedIn: page,
  service,
}) => {
  const ws = `${service.address.replace('http', 'ws')}/ws`;
  const address = `/flow-embed-test?ws=${encodeURIComponent(ws)}`;
  await page.goto(address);
  const other = await page.context().newPage();
  await other.goto(address);
  for (const one of [page, other]) await expect(text(one)).toBeEditable();
  await other.getByText('Bloc A').click();
  await other.keyboard.press('End');
  await other.keyboard.type(' Hello');
  await expect(page.getByText('A. Hello')).toBeVisible();
  await page.evaluate(() => {
    const { sampleDoc, pushExternalFlow } = Object(globalThis).__flowEmbedTest;
    const { flow } = sampleDoc();
    flow.sections[0].blocks[0].props.text = 'Pushed';
    pushExternalFlow(flow);
  });
  for (const one of [page, other]) await expect(one.getByText('Pushed')).toBeVisible();

  await page.goto('/flow-embed-test?collab=0');
  await expect(page.getByText('collab=off')).toBeVisible();
  await expect(page.getByText('Bloc B')).toBeVisible();
});
