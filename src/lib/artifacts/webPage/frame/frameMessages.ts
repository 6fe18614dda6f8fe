import {
  readFrameMessage,
  type FrameMessage,
  type StageMessage,
} from '#lib/bridge/wire/pageFrame.ts';

/** To the outer page of the frame, which is one of ours and passes it on. */
export function tellFrame(frame: HTMLIFrameElement | undefined, message: StageMessage): void {
  frame?.contentWindow?.postMessage(message, location.origin);
}

/** Hears these frames and nobody else; answers how to stop. */
export function hearFrames(
  frames: () => Iterable<HTMLIFrameElement>,
  tell: (message: FrameMessage) => void,
): () => void {
  const hear = ({ data, origin, source }: MessageEvent<unknown>) => {
    if (origin !== location.origin || source === null) return;
    if (!Array.from(frames()).some(({ contentWindow }) => contentWindow === source)) return;
    const message = readFrameMessage(data);
    if (message) tell(message);
  };
  window.addEventListener('message', hear);
  return () => window.removeEventListener('message', hear);
}
