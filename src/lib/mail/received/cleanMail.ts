import DOMPurify from 'dompurify';

/** Nothing runs in the frame of a received mail. The page looks into it for its height; links open apart. */
export const MAIL_SANDBOX = 'allow-same-origin allow-popups allow-popups-to-escape-sandbox';
/** Nothing is fetched there either, by pictures and styles least of all. */
const POLICY = "default-src 'none'; img-src data: blob:; style-src 'unsafe-inline'";

/** Holds the address of a picture of the web until somebody asks for it. */
export const WEB_PICTURE = 'data-web-picture';

export interface CleanMail {
  page: string;
  /** It brings colours of its own, which are made for white paper. */
  hasOwnColours: boolean;
}

/** Makes a page for the frame of a mail; what only serves to run, to send or to cover something is left out. */
export function cleanMail(html: string): CleanMail {
  const root = DOMPurify.sanitize(html, {
    WHOLE_DOCUMENT: true,
    RETURN_DOM: true,
    USE_PROFILES: { html: true },
    ALLOW_DATA_ATTR: false,
    FORBID_TAGS: FORBIDDEN,
    FORBID_ATTR: ['background', 'srcset', 'sizes', 'autofocus', 'popover', 'tabindex', 'usemap'],
  });
  if (!root) return { page: mailPage('', ''), hasOwnColours: false };
  for (const link of root.querySelectorAll('a')) {
    const href = link.getAttribute('href')?.trim() ?? '';
    // An address without a host would lead into the product.
    if (!/^(?:https?:\/\/|mailto:|tel:)/i.test(href)) {
      link.removeAttribute('href');
      continue;
    }
    link.target = '_blank';
    link.rel = 'noopener noreferrer';
    // The words of a link can name another place.
    link.title = href;
  }
  for (const image of root.querySelectorAll('img')) {
    const src = image.getAttribute('src') ?? '';
    if (/^data:image\//i.test(src)) continue;
    image.removeAttribute('src');
    if (isSpy(image)) image.remove();
    else if (/^https?:\/\//i.test(src)) image.setAttribute(WEB_PICTURE, src);
  }
  const head = root.querySelector('head')?.innerHTML ?? '';
  const body = root.querySelector('body')?.outerHTML ?? '';
  const hasOwnColours = root.querySelector(COLOURED) !== null;
  return { page: mailPage(head, body), hasOwnColours };
}

const FORBIDDEN =
  'form input button select textarea option optgroup datalist fieldset dialog audio video source track picture map area template slot'.split(
    ' ',
  );

const COLOURED =
  'style, [bgcolor], [color], body[text], [style*="color" i], [style*="background" i]';

/** Nobody is meant to see it: it only tells that the mail was opened. */
const isSpy = ({ width, height }: HTMLImageElement) =>
  width > 0 && width <= 2 && height > 0 && height <= 2;

/** The policy stands first, and no later one can loosen it. Browsers look up the hosts of links ahead, unless told. */
export const mailPage = (head: string, body: string) =>
  `<!doctype html><html><head><meta charset="utf-8"><meta http-equiv="Content-Security-Policy" content="${POLICY}"><meta http-equiv="x-dns-prefetch-control" content="off"><meta name="referrer" content="no-referrer"><style>${LOOK}</style>${head}</head>${body}</html>`;

const LOOK =
  'body{margin:0;padding:1px 0;font:1rem/1.55 system-ui,sans-serif;overflow-wrap:anywhere}body>:first-child{margin-top:0}body>:last-child{margin-bottom:0}img{max-width:100%}img:not([height]){height:auto}pre{white-space:pre-wrap}';
