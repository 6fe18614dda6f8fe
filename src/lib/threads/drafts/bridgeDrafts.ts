import { getBridge } from '#lib/bridge/access/getBridge.ts';
import type { DraftService } from './draftStore.ts';

/** The drafts that the service keeps, so that they follow the person from device to device. */
export const bridgeDrafts: DraftService = {
  get: (key) => getBridge().invoke('draft:get', { key }),
  put: (write) => getBridge().invoke('draft:put', write),
  remove: (removal) => getBridge().invoke('draft:remove', removal),
};
