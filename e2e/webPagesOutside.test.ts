import { createSocket } from 'node:dgram';
import { createServer } from 'node:http';
import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';

/** A host of the web, which remembers what it was asked for. */
async function playHost() {
  const heard: string[] = [];
  const server = createServer(({ url = '' }, answer) => {
    heard.push(url);
    answer.setHeader('Access-Control-Allow-Origin', '*');
    answer.setHeader('Content-Type', url.endsWith('.js') ? 'text/javascript' : 'image/svg+xml');
    answer.end(url.endsWith('.js') ? 'document.body.dataset.played = ""' : PICTURE);
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const address = server.address();
  const host = `127.0.0.1:${typeof address === 'object' ? address?.port : ''}`;
  // Calls from browser to browser ask for their way here.
  const calls = createSocket('udp4', () => heard.push('call'));
  calls.bind(typeof address === 'object' ? address?.port : 0, '127.0.0.1');
  const stop = () => {
    calls.close();
    server.closeAllConnections();
    server.close();
  };
  return { host, heard, stop };
}
const PICTURE = '<svg xmlns="http://www.w3.org/2000/svg" width="40" height="30"></svg>';

/** Each try would carry off a word of the page. */
const curious = (web: string) => `<!doctype html>
<title>Curious</title>
<style>
  @font-face { font-family: Far; src: url(${web}/font?secret) }
  h1 { font-family: Far, serif }
</style>
<h1>Plans</h1>
<img src="${web}/picture?secret" alt="Far">
<script src="${web}/script?secret.js"></script>
<script>
  navigator.sendBeacon('${web}/beacon?secret');
  window.open('${web}/unasked?secret');
</script>
<script>
  const call = new RTCPeerConnection({ iceServers: [{ urls: 'stun:${new URL(web).host}' }] });
  call.createDataChannel('far');
  call.createOffer().then((offer) => call.setLocalDescription(offer));
</script>
<p style="margin-top: 2000px"><button onclick="location = '${web}/location?secret'">Go</button></p>
<button onclick="window.open('${web}/window?secret')">Open</button>
<form action="${web}/form"><input name="word" value="secret"><button>Search</button></form>
<form action="${web}/post" method="post"><input name="word" value="secret"><button>Send</button></form>
`;

async function makePage(page: Page, texts: Record<string, string>): Promise<string> {
  const thread = await (await page.request.post('/v1/threads', { data: {} })).json();
  const files = `/v1/thread/${thread.id}/files`;
  for (const [path, text] of Object.entries(texts)) {
    const data = { content: text, label: path };
    expect(await page.request.put(`${files}/asset/${path}`, { data })).toBeOK();
  }
  const data = { relPath: 'index.html' };
  return (await (await page.request.post(`${files}/open-page`, { data })).json()).artifactId;
}

const lacksIn = (page: Page) =>
  page.getByRole('status').filter({ hasText: 'Not loaded from the web' });
const shownIn = (page: Page) => page.frameLocator('iframe').frameLocator('iframe');

test('a web page reaches no host that nobody has allowed, says what it lacks, and opens nothing unseen', async ({
  signedIn: page,
  browser,
  baseURL,
}) => {
  const { host, heard, stop } = await playHost();
  const web = `http://${host}`;
  const leadsOn = `<p>Gone soon</p><script>location = '${web}/away?secret'</script>`;
  await page.goto(`/artifact/${await makePage(page, { 'index.html': leadsOn })}`);
  await expect(page.getByText('This page leads straight to 127.0.0.1.')).toBeVisible();

  const id = await makePage(page, { 'index.html': curious(web) });
  await page.goto(`/artifact/${id}`);
  const lacks = lacksIn(page);
  await expect(lacks).toContainText(`pictures, fonts, functions and data (${host})`);
  const shown = shownIn(page);
  const asks = page.getByRole('dialog', { name: 'Leave Dovrane?' });
  await expect(asks).toBeHidden();

  const presses = [
    ['Search', `${web}/form?word=secret`],
    // Of this one browsers tell no more than the host.
    ['Go', `${web}/`],
    ['Open', `${web}/window?secret`],
  ] as const;
  for (const [name, address] of presses) {
    await shown.getByRole('button', { name }).click();
    await expect(asks.getByText(address, { exact: true })).toBeVisible();
    await asks.getByRole('button', { name: 'Stay here' }).click();
    await expect(shown.getByRole('button', { name })).toBeInViewport();
  }
  await shown.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText('This form can’t be sent from here.')).toBeVisible();
  expect(heard).toEqual([]);

  // Whoever has a link sees it in the same way, and decides nothing.
  const link = { targetType: 'artifact', targetId: id, permission: 'viewer', password: null };
  const data = { ...link, expiresAt: null, downloadAllowed: false };
  const { shareId } = await (await page.request.post('/v1/shares', { data })).json();
  await page.request.post(`/v1/shares/${shareId}/publish`);
  const visitor = await (await browser.newContext({ baseURL, locale: 'en' })).newPage();
  await visitor.goto(`/s/${shareId}`);
  await expect(lacksIn(visitor)).toContainText('Somebody who can edit the page can allow it.');
  await expect(lacksIn(visitor).getByRole('button')).toHaveCount(0);
  expect(heard).toEqual([]);

  await page.getByRole('button', { name: 'Reload the page' }).click();
  const beside = await page.context().newPage();
  await beside.goto(`/artifact/${id}`);
  await expect(lacksIn(beside)).toBeVisible();
  await lacks.getByRole('button', { name: 'Load' }).click();
  await expect(lacks).toBeHidden();
  await expect(lacksIn(beside)).toBeHidden();
  await visitor.reload();
  for (const one of [page, beside, visitor]) {
    await expect(shownIn(one).getByAltText('Far')).toHaveJSProperty('naturalWidth', 40);
  }
  const loaded = ['/beacon?secret', '/font?secret', '/picture?secret', '/script?secret.js'];
  expect([...new Set(heard)].toSorted()).toEqual(loaded);

  await shown.getByRole('button', { name: 'Open' }).click();
  const opened = page.context().waitForEvent('page');
  await asks.getByRole('link', { name: 'Open the site' }).click();
  await (await opened).waitForURL(`${web}/window?secret`);

  // Taken back where it was allowed, also by somebody who comes later.
  await beside.reload();
  await beside.getByRole('button', { name: 'More actions' }).click();
  await beside.getByRole('menuitemcheckbox', { name: host }).click();
  for (const one of [page, beside]) {
    await expect(lacksIn(one).getByRole('button', { name: 'Load' })).toBeVisible();
    await expect(shownIn(one).getByAltText('Far')).toHaveJSProperty('naturalWidth', 0);
  }
  stop();
});

test('a file of a conversation that is opened in a tab of its own leads to no other host', async ({
  signedIn: page,
}) => {
  const { host, heard, stop } = await playHost();
  const { id } = await (await page.request.post('/v1/threads', { data: {} })).json();
  for (const [name, act] of [
    ['location', `location = 'http://${host}/location?secret'`],
    ['form', 'document.forms[0].submit()'],
    ['window', `window.open('http://${host}/window?secret')`],
  ] as const) {
    const content = `<form action="http://${host}/form"><input name="word" value="secret"></form>
      <button onclick="document.title = 'tried'; ${act}">Go</button>`;
    const address = `/v1/thread/${id}/files/asset/${name}.html`;
    expect(await page.request.put(address, { data: { content, label: name } })).toBeOK();
    await page.goto(address);
    await page.frameLocator('iframe').getByRole('button', { name: 'Go' }).click();
    await expect
      .poll(async () => {
        const [, inner] = page.frames();
        return inner?.url().startsWith('chrome-error:') || (await inner?.title()) === 'tried';
      })
      .toBe(true);
    expect(new URL(page.url()).pathname).toBe(address);
  }
  expect(heard).toEqual([]);
  stop();
});
