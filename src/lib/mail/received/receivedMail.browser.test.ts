import '@dovrane/ui/styles.css';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { cdp, page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import ReceivedMail from '../ReceivedMail.svelte';
import { MAIL_SANDBOX, mailPage } from './cleanMail.ts';

const PIXEL = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAA=';
const home = (name: string) => `${location.origin}/calls-home/${name}`;
const runs = 'top.postMessage(`ran`,`*`);parent.postMessage(`ran`,`*`)';

/** Mails that want to run something, to be seen from outside, or to take over the page. */
const hostile = {
  script: `<script>${runs}</script><script src="${home('script')}"></script>`,
  handlers: `<body onload="${runs}"><img src="x:" onerror="${runs}"><details open ontoggle="${runs}">a</details>`,
  drawing: `<svg onload="${runs}"><script>${runs}</script><image href="${home('drawing')}"/></svg>`,
  mutation: `<math><mtext><table><mglyph><style><!--</style><img title="--&gt;&lt;img src=1 onerror=${runs}&gt;">`,
  form: `<form action="${home('form')}"><input autofocus onfocus="${runs}"><button type="submit" formaction="javascript:${runs}">Pay</button></form>`,
  refresh: `<meta http-equiv="refresh" content="0;url=${home('refresh')}"><base href="${home('')}">`,
  frames: `<iframe src="${home('frame')}"></iframe><iframe srcdoc="<script>${runs}</script>"></iframe><object data="${home('object')}"></object><embed src="${home('embed')}">`,
  styles: `<style>@import url(${home('import')});@font-face{font-family:f;src:url(${home('font')})}p{background:url(${home('ground')});font-family:f}</style><p style="list-style:url(${home('list')})">a</p>`,
  pictures: `<img src="${home('picture')}" srcset="${home('set')} 2x"><table background="${home('table')}"><tr><td>a</table><video poster="${home('poster')}" src="${home('film')}" autoplay></video>`,
  ahead: `<link rel="stylesheet" href="${home('sheet')}"><link rel="preload" as="image" href="${home('preload')}"><link rel="prefetch" href="${home('prefetch')}">`,
  links: `<a href="javascript:${runs}">a</a><a href="/v1/account" ping="${home('ping')}">b</a><a href="data:text/html,<script>${runs}</script>">c</a>`,
  cover: '<div style="position:fixed;inset:0;z-index:9999;height:9000000px">Sign in again</div>',
  vector: `<img src="data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" onload="${runs}"><image href="${home('vector')}"/></svg>`)}">`,
};

const heard = vi.fn();
/** Requests that left, by what stands last in their address. */
const left = new Map<string, string>();

const session = cdp();
beforeAll(async () => {
  await speak('en');
  addEventListener('message', ({ data }) => data === 'ran' && heard());
  session.on('Network.requestWillBeSent', ({ requestId, request }) => {
    if (request.url.includes('/calls-home/')) left.set(requestId, request.url);
  });
  session.on('Network.loadingFailed', ({ requestId, blockedReason }) => {
    if (blockedReason) left.delete(requestId);
  });
  await session.send('Network.enable');
});
// Nobody listens any more once the file is through.
afterAll(() => session.send('Network.disable'));
afterEach(() => {
  vi.unstubAllGlobals();
  heard.mockClear();
  left.clear();
});

const pause = () => new Promise((resolve) => setTimeout(resolve, 700));

test('no mail runs anything, reaches the network or grows over the page', async () => {
  const shown = await Promise.all(
    Object.values(hostile).map((html) => render(ReceivedMail, { message: { html, text: '' } })),
  );
  await pause();
  const frames = shown.flatMap(({ container }) => [...container.querySelectorAll('iframe')]);
  expect(frames).toHaveLength(Object.keys(hostile).length);
  for (const frame of frames) {
    for (const link of frame.contentDocument?.querySelectorAll('a') ?? []) link.click();
    expect(frame.contentDocument?.querySelector('script, form, link, iframe, svg')).toBeNull();
    expect(frame.offsetHeight).toBeLessThanOrEqual(20_000);
  }
  await pause();
  expect([heard.mock.calls.length, ...left.values()]).toEqual([0]);
});

test('the frame alone holds them too, should one slip through', async () => {
  const frames = Object.values(hostile).map((html) => {
    const frame = document.createElement('iframe');
    frame.setAttribute('sandbox', MAIL_SANDBOX);
    frame.srcdoc = mailPage('', html);
    document.body.append(frame);
    return frame;
  });
  await pause();
  expect([heard.mock.calls.length, ...left.values()]).toEqual([0]);
  for (const frame of frames) frame.remove();

  // The watch itself sees what runs and what leaves.
  const open = document.createElement('iframe');
  open.srcdoc = `${hostile.script}${hostile.pictures}`;
  document.body.append(open);
  await vi.waitFor(() => expect(heard).toHaveBeenCalled());
  await vi.waitFor(() => expect([...left.values()]).toContain(home('picture')));
  open.remove();
});

test('pictures of the web come when somebody asks, through the service; spies never do', async () => {
  const invoke = vi.fn(async () => (await fetch(PIXEL)).blob());
  vi.stubGlobal('dovrane', { invoke, on: () => () => {} });
  const html = `<body bgcolor="#ffeecc"><img src="https://x.ch/a.png" width="90" height="40"><img src="https://x.ch/spy.gif" width="1" height="1"><img src="${PIXEL}">`;
  const { container } = await render(ReceivedMail, { message: { html, text: '' } });
  await page.getByRole('button', { name: 'Show pictures' }).click();
  const frame = container.querySelector('iframe');
  await vi.waitFor(() => {
    const [asked, own] = frame?.contentDocument?.images ?? [];
    expect([asked?.naturalWidth, own?.naturalWidth]).toEqual([1, 1]);
  });
  expect(invoke.mock.calls).toEqual([['picture:fetch', { address: 'https://x.ch/a.png' }]]);
  expect(frame?.contentDocument?.body.getAttribute('bgcolor')).toBe('#ffeecc');
  expect(page.getByRole('button', { name: 'Show pictures' }).query()).toBeNull();
});

test('a link asks before it leads out, and the frame is as high as the words', async () => {
  const lines = '<p>A line</p>'.repeat(60);
  const html = `<a href="https://elsewhere.example/login">https://bank.example</a>${lines}`;
  const { container } = await render(ReceivedMail, { message: { html, text: '' } });
  const frame = container.querySelector('iframe');
  await vi.waitFor(() => expect(frame?.offsetHeight).toBeGreaterThan(1500));
  const inner = frame?.contentDocument?.documentElement;
  expect(inner?.scrollHeight).toBe(inner?.clientHeight);
  frame?.contentDocument?.querySelector('a')?.click();
  await expect.element(page.getByText('https://elsewhere.example/login')).toBeVisible();
});
