import { bringTexts } from '#lib/core/translate.svelte.ts';
import { auditTexts } from '#lib/audit/auditTexts.ts';
import { loadAudit } from '#lib/audit/loadAudit.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = async (event) => {
  const { id } = event.params;
  const [data] = await Promise.all([
    loadAudit(event, 'checkpoint', id, (bridge) =>
      bridge.invoke('checkpoints:audit', { checkpointId: id }),
    ),
    bringTexts(auditTexts),
  ]);
  return data;
};
