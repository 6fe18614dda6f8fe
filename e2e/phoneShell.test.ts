import type { Page } from '@playwright/test';
import { begin, composerOf } from './conversation.ts';
import { expect, test } from './journey.ts';

interface Asked {
  plugin: string;
  method: string;
  options?: object;
}

/** A phone's shell as its page sees it: another app has just shared a file and some words. */
function standInShell(): void {
  const asked: Asked[] = [];
  const shared = [
    { kind: 'file', path: 'data:text/csv,amount%0A30', name: 'may.csv', type: 'text/csv' },
    { kind: 'file', path: '/v1/nowhere', name: 'gone.csv' },
    { kind: 'text', text: 'What does it add up to?' },
  ];
  const methods = {
    DovraneFiles: ['takeShared', 'saveAs', 'cancelShared', 'addListener', 'removeListener'],
    Filesystem: ['writeFile'],
  };
  const rtype = (name: string) => (name === 'addListener' ? 'callback' : 'promise');
  Object.assign(window, {
    asked,
    androidBridge: {},
    Capacitor: {
      getPlatform: () => 'android',
      PluginHeaders: Object.entries(methods).map(([name, names]) => ({
        name,
        methods: names.map((method) => ({ name: method, rtype: rtype(method) })),
      })),
      async nativePromise(plugin: string, method: string, options: object) {
        asked.push({ plugin, method, options });
        return method === 'takeShared' ? { items: shared.splice(0) } : { uri: 'file:///cache/1' };
      },
      nativeCallback: async () => 'listener',
    },
  });
}

const askedOf = (page: Page): Promise<Asked[]> => page.evaluate(() => Reflect.get(window, 'asked'));

test('on a phone, what other apps share is there to be sent, and files are saved by the shell', async ({
  signedIn: page,
}) => {
  await begin(page, 'Hello');
  await page.addInitScript(standInShell);
  await page.reload();
  await page.waitForURL((url) => url.pathname === '/');
  await expect(page.getByText('may.csv', { exact: true })).toBeVisible();
  await expect(page.getByText(/^gone\.csv couldn’t be uploaded/)).toBeVisible();
  await expect(composerOf(page)).toHaveValue('What does it add up to?');
  await composerOf(page).press('Enter');
  await page.waitForURL('**/thread/*');

  await page.getByRole('link', { name: 'Download' }).first().click();
  await expect
    .poll(async () => (await askedOf(page)).at(-1))
    .toMatchObject({ method: 'saveAs', options: { name: 'may.csv', type: 'text/csv' } });
});
