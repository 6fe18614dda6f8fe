import { writeLocators } from '@dovrane/engines/pages/locators.ts';
import { rootedPage } from '@dovrane/engines/pages/rootAddresses.ts';
import type { AllowedHost } from '#lib/bridge/wire/outsideHosts.ts';

/** The pages around a web page in its frame, and what is added to it. Their scripts come with the built client. */

/**
 * Without an origin of its own, the page can do nothing in the name of whoever looks at it. It opens no windows either:
 * the page of ours around the frame does, once the person has seen the address.
 */
const SANDBOX = 'allow-scripts allow-forms allow-modals';

/**
 * What a web page may reach: its own files, and the hosts that somebody has allowed. An address can carry whatever
 * stands in the page, so there is nothing harmless to ask a host for.
 */
export function pagePolicy(hosts: readonly AllowedHost[]): Record<string, string> {
  const from = hosts.flatMap(({ host }) => [host, `ws://${host}`, `wss://${host}`]);
  const framed = hosts.flatMap(({ host, framed }) => (framed ? [host] : []));
  return {
    'Content-Security-Policy': [
      `sandbox ${SANDBOX}`,
      ["default-src 'self' data: blob: 'unsafe-inline' 'unsafe-eval'", ...from].join(' '),
      ["frame-src 'self' data: blob:", ...framed].join(' '),
      "form-action 'self'",
    ].join('; '),
    // Also what the policy above knows nothing of, such as calls from browser to browser, in frames within the page too.
    // Few browsers know it yet: elsewhere the page's own calls are taken away in `inFrame/withoutCalls.ts`.
    'Connection-Allowlist': `(${['response-origin', ...hosts.map(({ host }) => `"*://${host}/*"`)].join(' ')});redirects=allow`,
  };
}

/**
 * The page around it, which is ours, holds it in its frame: nothing leads it to another host. Pages that it makes itself
 * are bound as it is.
 */
export const OUTER_POLICY = [
  "default-src 'none'",
  "script-src 'self'",
  "style-src 'unsafe-inline'",
  "connect-src 'self'",
  "frame-src 'self' data: blob:",
  "base-uri 'none'",
  "form-action 'none'",
  "frame-ancestors 'self'",
].join('; ');

export const outerPage = ({
  token,
  entry,
  title,
  locale,
}: Record<'token' | 'entry' | 'title' | 'locale', string>) => `<!doctype html>
<html lang="${escaped(locale)}">
  <head>
    <meta charset="utf-8" />
    <title>${escaped(title)}</title>
    <style>
      html, body, iframe { height: 100%; margin: 0; }
      iframe { background: white; border: 0; display: block; width: 100%; }
    </style>
  </head>
  <body data-token="${token}">
    <iframe src="${addressOf(token, entry)}" title="${escaped(title)}" sandbox="${SANDBOX}" allow="fullscreen"></iframe>
    <script src="/page-frame/outer.js"></script>
  </body>
</html>
`;

/** Where the files lie for a frame. */
export const folderOf = (token: string) => `/page-frame/${token}/`;

export const addressOf = (token: string, path: string) =>
  `${folderOf(token)}${path.split('/').map(encodeURIComponent).join('/')}`;

/** An HTML file as its frame gets it: each element says where it stands, and our script comes before all others. */
export function innerPage(
  text: string,
  { token, path, entry }: Record<'token' | 'path' | 'entry', string>,
) {
  const root = folderOf(token);
  const marked = rootedPage(writeLocators(text), root);
  const [before = ''] = BEFORE_HEAD.exec(marked) ?? [];
  const place = path === entry ? '/' : `/${path}`;
  const script = `<script src="/page-frame/inner.js" data-root="${root}" data-path="${escaped(place)}" data-file="${escaped(path)}"></script>`;
  return before + script + marked.slice(before.length);
}

/** A script before them would take the place of these tags. */
const BEFORE_HEAD = /^(?:\s|<!--[^]*?-->|<!doctype[^>]*>|<html(?:\s[^>]*)?>|<head(?:\s[^>]*)?>)*/i;

/** The service was started anew, or the frame was let go: the outer page then loads anew. */
export const GONE_PAGE = `<!doctype html><script>parent.postMessage({ kind: 'dovrane-frame-gone' }, '*')</script>`;

const escaped = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('"', '&quot;').replaceAll('<', '&lt;');
