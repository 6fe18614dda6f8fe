import type { Page, WebSocketRoute } from '@playwright/test';
import { documentOf } from '../engines/document/samples/documentOf.ts';
import { paragraph, run } from '../engines/document/samples/writeIn.ts';
import { bring } from './broughtFiles.ts';
import { expect, test } from './journey.ts';
import { startOwnService } from './service.ts';
import { enter, newAddress, signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';
import { WRITTEN_KINDS } from './writtenKinds.ts';

test('words outlive a tab that crashes while the service is away, and come back once', async ({
  browser,
}) => {
  const service = await startOwnService();
  const context = await browser.newContext({ baseURL: service.address, locale: 'en' });
  const page = await context.newPage();
  await page.goto('/native/sign-in');
  await signIn(page, 'ada@example.org');
  await openTable(page);
  await write(page, 'Stored before.');
  await expect(page.getByText('Shared live')).toBeVisible();
  if (service.pid) process.kill(service.pid, 'SIGKILL');
  await expect(page.getByText('Connecting…')).toBeVisible();
  await write(page, 'Typed in the tunnel.');
  // As when it crashes: it is told nothing.
  await page.close();
  await service.restart('kill');

  const tabs = [await context.newPage(), await context.newPage()];
  await Promise.all(tabs.map(openTable));
  // One of them has brought it.
  await expect
    .poll(async () => (await Promise.all(tabs.map((tab) => toldBack(tab).count()))).toSorted())
    .toEqual([0, 1]);
  for (const tab of tabs) {
    await expectOnce(tab, ['Stored before.', 'Typed in the tunnel.']);
    await tab.reload();
    await expectOnce(tab, ['Stored before.', 'Typed in the tunnel.']);
    await expect(toldBack(tab)).toBeHidden();
  }
  await service.stop();
});

test('so do words in a document, of which the service has a part without having said so', async ({
  signedIn: page,
  context,
}) => {
  await page.goto('/library/mine');
  await page.getByRole('button', { name: 'Add' }).press('Enter');
  await page.getByRole('menuitem', { name: 'Document', exact: true }).press('Enter');
  await expect(page.getByRole('textbox', { name: 'Text of the document' })).toBeFocused();
  const address = page.url();
  await page.keyboard.type('Stored');
  await page.locator('[data-save="saved"]').waitFor();
  let isStored = false;
  await page.route('**/asset/**', async (route) => {
    if (!isStored && route.request().method() === 'PUT') await route.fetch();
    isStored = true;
    await route.abort();
  });
  await page.keyboard.type(', unheard');
  await page.locator('[data-save="retrying"]').waitFor();
  await page.keyboard.type(', typed alone');
  await expect(sheetIn(page)).toContainText('Stored, unheard, typed alone');
  await page.close();

  const tabs = [await context.newPage(), await context.newPage()];
  await Promise.all(tabs.map((tab) => tab.goto(address)));
  await expect
    .poll(async () => (await Promise.all(tabs.map((tab) => toldBack(tab).count()))).toSorted())
    .toEqual([0, 1]);
  for (const tab of tabs) {
    await expect(sheetIn(tab)).toHaveText('Stored, unheard, typed alone');
    await expect.poll(() => rowsOn(tab)).toEqual([0, 0]);
  }
});

test('beside a conversation, where a person saves by hand, they come back to be saved or discarded', async ({
  signedIn: page,
  context,
}) => {
  const letter = (...lines: string[]) =>
    new Uint8Array(documentOf(lines.map((line) => paragraph(run(line))).join('')));
  const id = await bring(page.request, 'letter.docx', letter('First', 'Between', 'Last'));
  const thread = await (await page.request.post('/v1/threads', { data: {} })).json();
  const open = async (tab: Page) => {
    await tab.goto(`/thread/${thread.id}/artifact/${id}`);
    await expect(sheetIn(tab)).toContainText('Last');
  };
  const type = async (tab: Page, words: string) => {
    await tab.getByRole('textbox', { name: 'Text of the document' }).focus();
    await tab.keyboard.press('Control+End');
    await tab.keyboard.type(words);
    await expect(sheetIn(tab)).toContainText(words);
  };
  await open(page);
  await page.getByRole('button', { name: 'Edit', exact: true }).click();
  await type(page, ', typed alone');
  await expect.poll(() => rowsOn(page)).toEqual([expect.any(Number), 1]);
  await page.close();
  const theirs = Buffer.from(letter('First, by others', 'Between', 'Last')).toString('base64');
  const address = `/v1/library-artifacts/${id}/asset/letter.docx`;
  expect(await context.request.put(address, { data: { contentBase64: theirs } })).toBeOK();

  const again = await context.newPage();
  await open(again);
  await expect(toldBack(again)).toBeVisible();
  await expect(sheetIn(again)).toContainText('Last, typed alone');
  await again.getByRole('button', { name: 'Save', exact: true }).click();
  await expect(sheetIn(again)).toHaveText('First, by othersBetweenLast, typed alone');
  await expect.poll(() => rowsOn(again)).toEqual([0, 0]);

  await type(again, ', not meant');
  await expect.poll(async () => (await rowsOn(again))[1]).toBe(1);
  await again.getByRole('button', { name: 'Done', exact: true }).click();
  await again.getByRole('button', { name: 'Discard' }).click();
  await expect(sheetIn(again)).toHaveText('First, by othersBetweenLast, typed alone');
  await expect.poll(() => rowsOn(again)).toEqual([0, 0]);
});

for (const [name, kind] of Object.entries(WRITTEN_KINDS)) {
  test(`who may no longer write in a ${name} finds their words in a copy of their own`, async ({
    signedIn: ada,
    browser,
    baseURL,
  }) => {
    const id = await kind.make(ada.request);
    const context = await browser.newContext({ ...(baseURL && { baseURL }), locale: 'en' });
    const bo = await context.newPage();
    const email = newAddress('bo');
    await enter(bo, email);
    const target = { targetType: 'artifact', targetId: id };
    const invite = async (permission: string) => {
      const data = { ...target, email, permission, docTitle: 'Shop' };
      expect((await ada.request.post('/v1/access/invites', { data })).ok()).toBe(true);
    };
    await invite('editor');
    const rooms: WebSocketRoute[] = [];
    let isAway = false;
    await bo.routeWebSocket(/\/rooms\//, (socket) => {
      if (isAway) return void socket.close();
      rooms.push(socket);
      socket.connectToServer();
    });
    await kind.open(bo, id);
    await kind.write(bo, 'word1', 1);
    await expect.poll(() => kind.read(bo, id)).toContain('word1');
    await bo.locator('[data-save="saved"]').waitFor();
    // A connection that stands would stay.
    isAway = true;
    await Promise.all(rooms.map((socket) => socket.close()));
    await context.setOffline(true);
    await kind.write(bo, 'word2', 1);
    await expect.poll(async () => (await rowsOn(bo))[0]).toBeGreaterThan(0);
    await bo.close();
    await context.setOffline(false);

    const grants = await ada.request.get('/v1/access/grants', { params: target });
    for (const { id: authorizationId } of (await grants.json()).grants) {
      await ada.request.post('/v1/access/revoke', { data: { authorizationId } });
    }
    await invite('viewer');
    const again = await context.newPage();
    await again.goto(`/artifact/${id}`);
    await expect(noticesOf(again).getByText('This copy is yours.')).toBeVisible();
    const [, copy = ''] = /artifact\/(?:art_)?([^/?]+)/.exec(again.url()) ?? [];
    expect(copy).not.toBe(id);
    await kind.open(again, copy);
    await expect.poll(() => kind.read(again, copy)).toMatch(/word1[^]*word2/);
    await kind.open(again, id);
    expect(await kind.read(again, id)).not.toContain('word2');
    expect(again.url()).toContain(id);
  });
}

test('who signs out is told what is on the device alone, and leaves none of it there', async ({
  signedIn: page,
  context,
}) => {
  await page.routeWebSocket(/\/rooms\//, (socket) => void socket.close());
  await openTable(page);
  await write(page, 'Nobody has heard of this.');
  const other = await context.newPage();
  await other.goto('/');
  await other.getByRole('button', { name: /^Account/ }).click();
  await other.getByRole('menuitem', { name: 'Sign out' }).click();
  const question = other.getByRole('dialog');
  await expect(question.getByRole('listitem')).toHaveText('Table');
  expect(await violationsOf(other)).toEqual([]);
  await question.getByRole('button', { name: 'Sign out' }).click();
  await other.waitForURL((url) => /^\/(login|native)/.test(url.pathname));
  expect(await rowsOn(other)).toEqual([0, 0]);
});

/** How much the device keeps: changes, and what they go on from. */
const rowsOn = (page: Page) =>
  page.evaluate(async () => {
    const answer = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve) => {
        request.addEventListener('success', () => resolve(request.result));
      });
    const stores = ['changes', 'bases'];
    const open = await answer(indexedDB.open('dovrane.kept'));
    const reading = open.transaction(stores);
    return Promise.all(stores.map((name) => answer(reading.objectStore(name).count())));
  });

async function openTable(page: Page): Promise<void> {
  await page.goto('/gallery/together');
  await textOf(page).waitFor();
}

const sheetIn = (page: Page) => page.locator('[data-sheet="0"]');

const textOf = (page: Page) => page.getByRole('textbox', { name: 'notes.md' });

const noticesOf = (page: Page) => page.getByRole('region', { name: 'Notifications' });
const toldBack = (page: Page) => noticesOf(page).getByText('Your unsaved changes are back.');

async function write(page: Page, words: string): Promise<void> {
  await textOf(page).press('Control+End');
  await page.keyboard.type(`\n${words}`);
}

async function expectOnce(page: Page, words: readonly string[]): Promise<void> {
  await expect
    .poll(async () => {
      const text = (await textOf(page).locator('.cm-line').allTextContents()).join('\n');
      return words.map((word) => text.split(word).length - 1);
    })
    .toEqual(words.map(() => 1));
}
