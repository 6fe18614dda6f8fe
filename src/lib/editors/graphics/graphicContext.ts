import { getContext, setContext } from 'svelte';
import type { ImageBridge } from './board/images/imageAi.ts';

const BRIDGE = 'dovrane.graphic.bridge';
type BridgeGetter = () => ImageBridge | undefined;

/** Whoever stands around an editor of graphics says here who makes pictures for it. */
export const setGraphicBridge = (get: BridgeGetter) => setContext(BRIDGE, get);

/** Taken once, when the component is made; whether there is a bridge can change. */
export function useGraphicBridge() {
  const find = getContext<BridgeGetter | undefined>(BRIDGE);
  return {
    has: () => find?.() !== undefined,
    get(): ImageBridge {
      const bridge = find?.();
      if (!bridge) throw new Error('no bridge in context — the host did not provide one');
      return bridge;
    },
  };
}
