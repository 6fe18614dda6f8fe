import type { Browser, Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { startOwnService } from './service.ts';
import { enter } from './signIn.ts';
import { WRITTEN_KINDS, type WrittenKind } from './writtenKinds.ts';

const FALLS = 10;
/** In that one a tab is gone too. */
const CRASH = 5;

test('two people write in four kinds of files while the service falls again and again, and every word is there once', async ({
  browser,
}) => {
  test.setTimeout(300_000);
  const service = await startOwnService();
  const people = [
    await newPerson(browser, service.address, 'ada'),
    await newPerson(browser, service.address, 'bo'),
  ] as const;
  // Eight editors that open at once would keep each other waiting.
  const files: Awaited<ReturnType<typeof openFor>>[] = [];
  for (const [name, kind] of Object.entries(WRITTEN_KINDS)) {
    files.push(await openFor(people, name, kind));
  }
  const [letter] = files;

  for (let fall = 1; fall <= FALLS; fall += 1) {
    const isCrash = fall === CRASH;
    // In the middle of whatever is being typed, sent and stored.
    const falling = isCrash
      ? service.end()
      : people[0].waitForTimeout((fall * 331) % 1000).then(() => service.restart('kill'));
    if (isCrash) await falling;
    await Promise.all(files.map((file) => file.write(fall)));
    await falling;
    if (!isCrash) continue;
    // It is told nothing.
    await letter?.tabs[0].close();
    await service.restart('kill');
    await letter?.reopen();
  }
  await Promise.all(files.map((file) => file.expectAllOnce()));
  await service.stop();
});

/** An empty tab in which somebody is signed in. */
async function newPerson(browser: Browser, baseURL: string, name: string): Promise<Page> {
  const context = await browser.newContext({ baseURL, locale: 'en' });
  const page = await context.newPage();
  await enter(page, `${name}@example.org`);
  return page;
}

/** A new file of the first person, in which both write. */
async function openFor([ada, bo]: readonly [Page, Page], name: string, kind: WrittenKind) {
  const id = await kind.make(ada.request);
  const target = { targetType: 'artifact', targetId: id, docTitle: name };
  const data = { ...target, email: 'bo@example.org', permission: 'editor' };
  expect((await ada.request.post('/v1/access/invites', { data })).ok()).toBe(true);
  const open = async (person: Page) => {
    const tab = await person.context().newPage();
    await kind.open(tab, id);
    return tab;
  };
  const tabs: [Page, Page] = [await open(ada), await open(bo)];
  const words: string[] = [];
  return {
    tabs,
    async reopen() {
      tabs[0] = await open(ada);
    },
    async write(round: number) {
      words.push(`a${round}z`, `b${round}z`);
      await Promise.all([
        kind.write(tabs[0], `a${round}z`, 0),
        kind.write(tabs[1], `b${round}z`, 1),
      ]);
    },
    async expectAllOnce() {
      for (const tab of tabs) {
        await expect
          .poll(
            async () => {
              const text = await kind.read(tab, id);
              return words.filter((word) => text.split(word).length !== 2);
            },
            { message: `words of the ${name} that are not there once`, timeout: 60_000 },
          )
          .toEqual([]);
      }
    },
  };
}
