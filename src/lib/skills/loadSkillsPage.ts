import type { LoadEvent } from '@sveltejs/kit';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import type { Skill } from './channels.ts';
import { skillsQueryOf, type SkillsQuery } from './skillsQuery.ts';

export interface SkillsData {
  address: SkillsQuery;
  skills: readonly Skill[];
  /** False where this build has no skills at all. */
  servedHere: boolean;
  /** They could not be read. */
  failed: boolean;
}

/** It declares no key: the page hears by itself what is switched. */
export async function loadSkillsPage({
  url,
  fetch,
}: Pick<LoadEvent, 'url' | 'fetch'>): Promise<SkillsData> {
  const address = skillsQueryOf(url.searchParams);
  const nothing = { address, skills: [], servedHere: true, failed: false };
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return nothing;
  if (!isChannelAvailable('skill:list')) return { ...nothing, servedHere: false };
  try {
    return { ...nothing, skills: await bridge.invoke('skill:list', {}) };
  } catch (error) {
    console.error('Failed to load skills:', error);
    return { ...nothing, failed: true };
  }
}
