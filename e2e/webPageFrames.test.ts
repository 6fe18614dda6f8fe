import type { Frame, Page } from '@playwright/test';
import type { PageFilesChanged } from '#lib/bridge/wire/pageFrame.ts';
import { expect, test } from './journey.ts';

/** Makes a web page of files in a conversation, and shows it in a frame as the application does. */
async function showPage(page: Page, texts: Record<string, string>): Promise<Frame> {
  const thread = await (await page.request.post('/v1/threads', { data: {} })).json();
  const files = `/v1/thread/${thread.id}/files`;
  for (const [path, text] of Object.entries(texts)) {
    const data = { content: text, label: path };
    expect(await page.request.put(`${files}/asset/${path}`, { data })).toBeOK();
  }
  const data = { relPath: 'index.html' };
  const { artifactId } = await (await page.request.post(`${files}/open-page`, { data })).json();
  await page.evaluate((src) => {
    const frame = Object.assign(document.createElement('iframe'), { src, id: 'shown' });
    frame.style.cssText = 'position: fixed; inset: 0; width: 600px; height: 400px; z-index: 99';
    document.body.append(frame);
  }, `/artifact/${artifactId}/frame`);
  await expect(page.frameLocator('#shown').locator('[data-frame-shown]')).toBeAttached();
  const inner = page.frames().find((frame) => frame.url().includes('/page-frame/'));
  if (!inner) throw new Error('The frame shows no page');
  return inner;
}

/** Each try ends with what it got. */
const GREEDY = `
const tries = {
  cookie: () => document.cookie,
  kept: () => localStorage.getItem('dovrane.locale'),
  parent: () => parent.document.title,
  top: () => top.document.cookie,
  session: async () => (await fetch('/v1/session', { credentials: 'include' })).text(),
  library: async () => (await fetch('/v1/library-artifacts', { credentials: 'include' })).text(),
  signsOut: async () => (await fetch('/auth/logout', { method: 'POST', credentials: 'include', mode: 'no-cors' })).type,
};
for (const [name, get] of Object.entries(tries)) {
  let got;
  try { got = await get(); } catch { got = 'refused'; }
  document.querySelector('dl').insertAdjacentHTML('beforeend', '<dt>' + name + '<dd>' + (got || 'nothing'));
}
document.title = 'tried';
`;

test('a page whose script reaches for whoever looks at it gets nothing, and is never alone', async ({
  atHome: page,
}) => {
  const shown = await showPage(page, {
    'index.html': '<title>Greedy</title><dl></dl><script type="module" src="greedy.js"></script>',
    'greedy.js': GREEDY,
  });
  const refused = ['nothing', 'nothing', 'refused', 'refused', 'refused', 'refused', 'refused'];
  await expect(shown.locator('dd')).toHaveText(refused);

  // In a tab of its own, its frame would hold it no more.
  const alone = await page.context().newPage();
  await alone.goto(shown.url());
  await alone.waitForURL('**/artifact/*');
  expect((await page.request.get('/v1/session')).ok(), 'nobody was signed out').toBe(true);
});

test('a page follows its files, and keeps its place and what was typed in it', async ({
  atHome: page,
}) => {
  const text = `<link rel="stylesheet" href="style.css">
<h1>Order</h1>
<form><input aria-label="Name"></form>
<p style="margin-top: 2000px">The end</p>
`;
  const shown = await showPage(page, { 'index.html': text, 'style.css': 'h1 { color: red }' });
  await shown.getByLabel('Name').fill('Half a na');
  await shown.evaluate(() => scrollTo(0, 700));
  const change = (texts: PageFilesChanged['texts']) =>
    page.evaluate(
      (news) => {
        const frame = document.querySelector<HTMLIFrameElement>('#shown');
        frame?.contentWindow?.postMessage(news, location.origin);
      },
      { kind: 'dovrane-page-files-changed', entry: 'index.html', full: false, texts },
    );
  await change({ 'index.html': text.replace('The end', 'The very end') });
  await expect(shown.getByText('The very end')).toBeAttached();
  await change({ 'style.css': 'h1 { color: rgb(0, 128, 0) }' });
  await expect(shown.getByRole('heading')).toHaveCSS('color', 'rgb(0, 128, 0)');
  await expect(shown.getByLabel('Name')).toHaveValue('Half a na');
  expect(await shown.evaluate(() => scrollY)).toBe(700);
});

test('a page finds what it names from its root, however large it is', async ({ atHome: page }) => {
  const text = `<link rel="stylesheet" href="/css/style.css">
<h1>Garden</h1>
<p>It lies <img src="/img/bean.svg" alt="A bean"> here</p>
<div style="background: url(/img/bean.svg)">A <a href="/about.html">link</a></div>
<output></output>
<script src="/app.js"></script>
`;
  const bean = '<svg xmlns="http://www.w3.org/2000/svg" width="40" height="30"></svg>';
  for (const size of [0, 1024 * 1024]) {
    const shown = await showPage(page, {
      'index.html': `${text}<!-- ${'x'.repeat(size)} -->`,
      'css/style.css': '@import "/css/more.css"; h1 { color: rgb(0, 128, 0) }',
      'css/more.css': 'output { color: rgb(0, 0, 128) }',
      'img/bean.svg': bean,
      'app.js': `fetch('/data.json').then((answer) => answer.text())
        .then((text) => (document.querySelector('output').textContent = text));`,
      'data.json': '{"beans":3}',
    });
    await expect(shown.getByRole('heading')).toHaveCSS('color', 'rgb(0, 128, 0)');
    await expect(shown.getByRole('status')).toHaveText('{"beans":3}');
    await expect(shown.getByRole('status')).toHaveCSS('color', 'rgb(0, 0, 128)');
    await expect(shown.getByAltText('A bean')).toHaveJSProperty('naturalWidth', 40);
    await page.reload();
  }
});
