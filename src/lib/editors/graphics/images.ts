import { abortableImageBridge } from '#lib/bridge/access/abortableImageBridge.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import type { ImageBridge, ImageChannels } from './board/images/imageAi.ts';

/** A picture that nobody wants any more is not made. A shell has to be told that; a page just leaves. */
function abortable() {
  const bridge = getBridge();
  return bridge.platform === 'web' ? bridge : abortableImageBridge(bridge);
}

export const imageChannels: ImageChannels = {
  'image:generateLayer': (asked, options) =>
    abortable().invoke('image:generateLayer', asked, options),
  'image:editLayer': (asked, options) => abortable().invoke('image:editLayer', asked, options),
};

export const imageBridge: ImageBridge = {
  invoke: (channel, asked, options) => imageChannels[channel](asked, options),
};
