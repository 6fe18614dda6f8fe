import type { FrameMessage, StageMessage } from '#lib/bridge/wire/pageFrame.ts';
import { PAGE_FRAME_MESSAGES } from '#lib/bridge/wire/pageFrameKinds.ts';
import type { PageLeft } from './news.ts';

interface Ways {
  frame: HTMLIFrameElement;
  /** Where the files of the page lie. */
  folder: string;
  tellStage: (message: FrameMessage) => void;
  tellPage: (message: StageMessage) => void;
}

/** As long as browsers say so of a press. */
const TOUCHED_FOR_MS = 5000;

/** The page was touched a moment ago. What is done around the frame would count as well, but the focus is there then. */
export const isTouched = () => document.hasFocus() && navigator.userActivation?.isActive !== false;

/**
 * A script can lead the page to another host. The browser stops it there, and nothing is left in the frame. When
 * somebody has pressed something, the page comes back. One that leads on by itself would do so again.
 */
export function holdInFrame({ frame, folder, tellStage, tellPage }: Ways) {
  /** What was shown before that which is in the frame now. */
  let left: PageLeft | undefined;
  let state: 'here' | 'away' | 'returning' = 'here';
  let returnedAt = -Infinity;

  addEventListener('securitypolicyviolation', ({ effectiveDirective, blockedURI }) => {
    if (effectiveDirective !== 'frame-src') return;
    const isPressed = isTouched() && performance.now() - returnedAt > TOUCHED_FOR_MS;
    // Browsers tell no more than the host.
    const address = URL.parse(blockedURI)?.href;
    const by = isPressed ? 'press' : 'alone';
    if (address) tellStage({ kind: PAGE_FRAME_MESSAGES.leads, address, by });
    if (isPressed) {
      state = 'away';
      bringBack();
    } else frame.src = 'about:blank';
  });

  function bringBack(): void {
    if (state !== 'away' || !left?.address.startsWith(folder)) return;
    state = 'returning';
    returnedAt = performance.now();
    frame.src = left.address;
  }

  return {
    /** The page says so a moment after the browser has stopped it. */
    leave(page: PageLeft): void {
      left = page;
      bringBack();
    },
    show(): void {
      if (state === 'returning' && left) {
        const { dx, dy } = left;
        tellPage({ kind: PAGE_FRAME_MESSAGES.scroll, x: 0, y: 0, dx, dy });
      }
      left = undefined;
      state = 'here';
    },
  };
}
