import { fetchFrom } from '#lib/area/fetchFrom.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { ideas as area } from './area.ts';

/**
 * Ideas for a page that is about something else, with what draws them; undefined when there are none, and never rejects:
 * nobody misses them.
 */
export async function lateIdeas() {
  try {
    const ideas = hasBridge() ? await getBridge().invoke('ideas:list', {}) : [];
    if (ideas.length === 0) return undefined;
    const { default: View } = await fetchFrom(area, () => import('./RevisionIdeas.svelte'));
    return { ideas, View };
  } catch {
    return undefined;
  }
}
