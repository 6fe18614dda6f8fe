import type { ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { PAGE_FRAME_MESSAGES } from '#lib/bridge/wire/pageFrameKinds.ts';
import { hearFrames, tellFrame } from './webPage/frame/frameMessages.ts';
import { pageFrameAddress } from './webPage/pageFrameAddress.ts';

const [WIDTH, HEIGHT] = [1440, 900];
const PATIENCE_MS = 30_000;

/**
 * How a web page looks at this moment, from its top to its end, as a "data:" address. Its frame is loaded out of sight,
 * since nobody else than the page itself can draw it. Undefined when it does not answer.
 */
export function pagePicture(artifactId: ArtifactId): Promise<string | undefined> {
  const around = document.createElement('div');
  around.inert = true;
  // Browsers let a frame rest that stands outside the window, or that is not drawn. Within a small one it is made smaller,
  // or else the page would learn that parts of it cannot be seen.
  around.style.cssText = 'position: fixed; inset: 0; z-index: -1; overflow: clip; opacity: 0';
  const scale = Math.min(1, innerWidth / WIDTH, innerHeight / HEIGHT);
  const frame = document.createElement('iframe');
  frame.src = pageFrameAddress(artifactId);
  frame.style.cssText = `width: ${WIDTH}px; height: ${HEIGHT}px; max-width: none; border: 0; transform: scale(${scale}); transform-origin: 0 0`;
  around.append(frame);

  return new Promise<string | undefined>((resolve) => {
    const id = crypto.randomUUID();
    const end = (picture?: string) => {
      clearTimeout(timer);
      stop();
      around.remove();
      resolve(picture);
    };
    const timer = setTimeout(end, PATIENCE_MS);
    const stop = hearFrames(
      () => [frame],
      (message) => {
        if (message.kind === PAGE_FRAME_MESSAGES.shown) {
          tellFrame(frame, { kind: PAGE_FRAME_MESSAGES.picture, id });
        }
        if (message.kind === PAGE_FRAME_MESSAGES.picture && message.id === id) end(message.picture);
      },
    );
    document.body.append(around);
  });
}
