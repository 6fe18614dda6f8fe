import { writeLocators } from '@dovrane/engines/pages/locators.ts';
import { rootedPage } from '@dovrane/engines/pages/rootAddresses.ts';

/** The pages around a web page in its frame, and what is added to it. Their scripts come with the built client. */

/** Without an origin of its own, the page can do nothing in the name of whoever looks at it. */
export const SANDBOX =
  'allow-scripts allow-forms allow-modals allow-popups allow-popups-to-escape-sandbox';

/** The same for whoever opens the page directly, and where it may load from. */
export const PAGE_POLICY = `sandbox ${SANDBOX}; default-src 'self' https: data: blob: 'unsafe-inline' 'unsafe-eval'`;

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
