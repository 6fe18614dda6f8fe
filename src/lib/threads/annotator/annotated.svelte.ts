import { threadFileAssetPath } from '#lib/bridge/files/threadFileAddress.ts';

/** A picture that somebody draws on. */
export interface AnnotatorTarget {
  src: string;
  title: string;
  /** Where what is drawn is kept, beside the picture. */
  sidecarPath: string;
  /** Whose workspace the picture is in. */
  threadId: string;
}

let target = $state.raw<AnnotatorTarget | null>(null);

export const annotatorTarget = () => target;

/** Opens a picture of a thread to draw on it. */
export function annotate(threadId: string, path: string, title: string): void {
  // More than fine screens show is more than anybody can point at.
  const src = threadFileAssetPath(threadId, path, '?width=2048');
  target = { src, title, sidecarPath: `${path}.json`, threadId };
}

export function closeAnnotator(): void {
  target = null;
}
