import { getContext, setContext } from 'svelte';
import { readable, type Readable } from 'svelte/store';

interface Calls {
  'file:read': { path: string };
  'artifact:readAssetDataUrl': { artifactId: string; relPath: string };
  'artifact:writeAssetFromDataUrl': { artifactId: string; dataUrl: string };
  'artifact:writeCanvas': { artifactId: string; canvasJson: string; etag?: string | undefined };
}

interface Answers {
  /** Without `content` there is no such file; a file that cannot be read rejects. */
  'file:read': { ok: true; content: string; etag: string } | { ok: false };
  'artifact:readAssetDataUrl': { ok: true; dataUrl: string } | { ok: false };
  'artifact:writeAssetFromDataUrl': { ok: true; relPath: string } | { ok: false; error: string };
  /** Rejects when somebody else has changed the drawing since. */
  'artifact:writeCanvas': { newVersion: number; etag: string };
}

export type GraphicChannels = {
  [Channel in keyof Calls]: (payload: Calls[Channel]) => Promise<Answers[Channel]>;
};

/** How an editor of graphics reaches its files. */
export interface GraphicBridge {
  invoke<Channel extends keyof Calls>(
    channel: Channel,
    payload: Calls[Channel],
  ): Promise<Answers[Channel]>;
}

export const graphicBridge = (channels: GraphicChannels): GraphicBridge => ({
  invoke: (channel, payload) => channels[channel](payload),
});

const LOCALE = 'dovrane.graphic.locale';
const BRIDGE = 'dovrane.graphic.bridge';
const DEFAULT_GRAPHIC_LOCALE = 'fr';

export const setGraphicLocale = (locale: Readable<string>) => setContext(LOCALE, locale);

export const getGraphicLocale = (): Readable<string> =>
  getContext<Readable<string> | undefined>(LOCALE) ?? readable(DEFAULT_GRAPHIC_LOCALE);

type BridgeGetter = () => GraphicBridge | undefined;

/** For all editors within the component. */
export const setGraphicBridge = (get: BridgeGetter) => setContext(BRIDGE, get);

export function useGraphicBridge() {
  const find = getContext<BridgeGetter | undefined>(BRIDGE);
  return {
    has: () => find?.() !== undefined,
    get(): GraphicBridge {
      const bridge = find?.();
      if (!bridge) throw new Error('no bridge in context — the host did not provide one');
      return bridge;
    },
  };
}
