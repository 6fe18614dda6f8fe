import type { Outside, OutsideKind } from '#lib/bridge/wire/outsideHosts.ts';
import type { FrameMessage } from '#lib/bridge/wire/pageFrame.ts';
import { PAGE_FRAME_MESSAGES } from '#lib/bridge/wire/pageFrameKinds.ts';

/** What the browser calls the kinds of things that it has refused to load. */
const KINDS: Readonly<Record<string, OutsideKind>> = {
  'img-src': 'pictures',
  'font-src': 'fonts',
  'style-src': 'styles',
  'style-src-elem': 'styles',
  'script-src': 'scripts',
  'script-src-elem': 'scripts',
  'worker-src': 'scripts',
  'media-src': 'media',
  'connect-src': 'data',
  'frame-src': 'pages',
  'object-src': 'pages',
};

const SOON_MS = 100;

/** Tells what the page does not get from other hosts. */
export function tellOutside(tell: (message: FrameMessage) => void): void {
  const missing = new Map<string, Outside>();
  let isDue = false;
  const say = () => {
    isDue = false;
    tell({ kind: PAGE_FRAME_MESSAGES.outside, missing: [...missing.values()] });
  };
  const add = ({ host, kind }: Outside) => {
    const key = `${kind} ${host}`;
    if (missing.has(key)) return;
    missing.set(key, { host, kind });
    if (!isDue) setTimeout(say, SOON_MS);
    isDue = true;
  };

  addEventListener('securitypolicyviolation', ({ effectiveDirective, blockedURI }) => {
    const host = URL.parse(blockedURI)?.host;
    const kind = KINDS[effectiveDirective];
    if (!host || !kind) return;
    add({ host, kind });
    // What a style sheet would fetch next is often announced beside it: so one press is enough for both.
    if (kind !== 'styles') return;
    for (const link of document.querySelectorAll<HTMLLinkElement>('link[rel~="preconnect" i]')) {
      const named = URL.parse(link.href)?.host;
      if (named && named !== host && named !== location.host) add({ host: named, kind: 'fonts' });
    }
  });
  // Also when nothing is missing any more.
  addEventListener('load', say);

  // Files of the page can stand in frames within it, and are heard by nobody else.
  addEventListener('message', ({ source, data }: MessageEvent<FrameMessage | null>) => {
    if (source === parent || typeof data !== 'object') return;
    if (data?.kind === PAGE_FRAME_MESSAGES.leads) tell(data);
    if (data?.kind === PAGE_FRAME_MESSAGES.outside) data.missing.forEach(add);
  });
}
