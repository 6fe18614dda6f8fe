import type { FrameMessage } from '#lib/bridge/wire/pageFrame.ts';
import { PAGE_FRAME_MESSAGES } from '#lib/bridge/wire/pageFrameKinds.ts';

/**
 * Links, windows and forms within the page lead on in the frame. What leads elsewhere is told, and the person sees the
 * address before anything opens.
 */
export function followLinks(root: string, tell: (message: FrameMessage) => void): void {
  const isOwn = ({ host, pathname }: URL) => host === location.host && pathname.startsWith(root);

  const lead = (url: URL) => {
    if (isOwn(url)) location.assign(url);
    // "/about.html" means the page of that name, wherever the frame has it.
    else if (url.host === location.host)
      location.assign(location.origin + root + url.pathname.slice(1) + url.search + url.hash);
    else tell({ kind: PAGE_FRAME_MESSAGES.leads, address: url.href, by: 'press' });
  };

  const follow = (event: MouseEvent) => {
    const link = event.target instanceof Element ? event.target.closest('a[href]') : null;
    if (!(link instanceof HTMLAnchorElement) || event.defaultPrevented || event.button > 1) return;
    if (!/^(https?|mailto|tel):$/.test(link.protocol) || link.isContentEditable) return;
    const isPlain = event.button === 0 && !event.ctrlKey && !event.metaKey && !event.shiftKey;
    const url = new URL(link.href);
    if (isPlain && (opensInFrame(link.target) || (isOwn(url) && staysHere(link.target)))) return;
    event.preventDefault();
    lead(url);
  };
  addEventListener('click', follow);
  // The middle button would open a tab.
  addEventListener('auxclick', follow);

  window.open = (address = '') => {
    const url = URL.parse(address, document.baseURI);
    if (address !== '' && url) lead(url);
    return null;
  };

  addEventListener('submit', (event) => {
    const { target: form, submitter, defaultPrevented } = event;
    if (defaultPrevented || !(form instanceof HTMLFormElement)) return;
    // A field can be called "action" as well.
    const said = (name: string) =>
      submitter?.getAttribute(`form${name}`) ?? form.getAttribute(name);
    const url = URL.parse(said('action') || location.href, document.baseURI);
    const method = said('method')?.toLowerCase();
    if (!url || method === 'dialog' || opensInFrame(said('target') ?? '')) return;
    if (method === 'post') {
      event.preventDefault();
      tell({ kind: PAGE_FRAME_MESSAGES.leads, address: url.href, by: 'form' });
    } else if (!isOwn(url)) {
      event.preventDefault();
      const fields = [...new FormData(form, submitter)].map(([name, value]) => [
        name,
        typeof value === 'string' ? value : value.name,
      ]);
      url.search = String(new URLSearchParams(fields));
      lead(url);
    }
  });
}

const staysHere = (target: string) => target === '' || target.toLowerCase() === '_self';

/** In one that the page itself has. */
const opensInFrame = (target: string) =>
  target !== '' && document.querySelector(`iframe[name="${CSS.escape(target)}"]`) !== null;
