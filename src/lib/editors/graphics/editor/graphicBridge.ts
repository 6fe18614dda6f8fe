import type { ImageLayerRef } from '../channels.ts';
import type { ImageResult } from '../imageHandlers.ts';

interface Calls {
  'file:read': { path: string };
  'artifact:readAssetDataUrl': { artifactId: string; relPath: string };
  'artifact:writeAssetFromDataUrl': { artifactId: string; dataUrl: string };
  'artifact:writeCanvas': { artifactId: string; canvasJson: string; etag?: string | undefined };
  'image:generateLayer': { prompt: string; size: string };
  'image:editLayer': { images: readonly ImageLayerRef[]; prompt: string; size: string };
}

interface CallOptions {
  signal?: AbortSignal;
}

interface Answers {
  /** Without `content` there is no such file; a file that cannot be read rejects. */
  'file:read': { ok: true; content: string; etag: string } | { ok: false };
  'artifact:readAssetDataUrl': { ok: true; dataUrl: string } | { ok: false };
  'artifact:writeAssetFromDataUrl': { ok: true; relPath: string } | { ok: false; error: string };
  /** Rejects when somebody else has changed the drawing since. */
  'artifact:writeCanvas': { newVersion: number; fromVersion: number; etag: string };
  'image:generateLayer': ImageResult;
  'image:editLayer': ImageResult;
}

export type GraphicChannels = {
  [Channel in keyof Calls]: (
    payload: Calls[Channel],
    options?: CallOptions,
  ) => Promise<Answers[Channel]>;
};

/** How an editor of graphics reaches its files. */
export interface GraphicBridge {
  invoke<Channel extends keyof Calls>(
    channel: Channel,
    payload: Calls[Channel],
    options?: CallOptions,
  ): Promise<Answers[Channel]>;
}

export const graphicBridge = (channels: GraphicChannels): GraphicBridge => ({
  invoke: (channel, payload, options) => channels[channel](payload, options),
});
