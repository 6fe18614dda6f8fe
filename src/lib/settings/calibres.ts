import type { StartReading } from '#lib/area/atStart.ts';
import { modelSlotsRead } from '#lib/bridge/access/accountReads.ts';
import { hasBridge } from '#lib/bridge/access/getBridge.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';

/** A model that this person's agents may use. */
export interface CalibreOffer {
  id: string;
  isDefault: boolean;
  /** As its server calls it. */
  model?: string;
}

export const calibres = createStateSlot<CalibreOffer[]>('calibres', []);

export const calibresAtStart: StartReading<CalibreOffer[]> = {
  slot: calibres,
  async read(bridge) {
    const answer = await bridge.invoke('llm:slots');
    return answer.ok ? calibresOf(answer.data) : null;
  },
};

export function getCalibres(): CalibreOffer[] {
  return calibres.get();
}

export function calibresOf(answer: {
  data: { id: string; default?: unknown; model?: string | undefined }[];
}): CalibreOffer[] {
  return answer.data.map(({ id, default: isDefault, model }) => ({
    id,
    isDefault: isDefault === true,
    ...(model !== undefined && { model }),
  }));
}

/** Reads the offers unless the page has them already. */
export async function loadCalibres(): Promise<void> {
  if (calibres.known || !hasBridge()) return;
  const { res } = await modelSlotsRead();
  if (res) calibres.set(calibresOf(res));
}
