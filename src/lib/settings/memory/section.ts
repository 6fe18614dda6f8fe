import { sectionContent } from '#lib/area/settingsSection.ts';
import { DEP_MEMORY_SETTINGS } from '#lib/core/loadKeys.ts';
import { settleLoad } from '#lib/loading/settledLoad.ts';
import MemorySection from './MemorySection.svelte';

export const memorySection = sectionContent({
  keys: [DEP_MEMORY_SETTINGS],
  read: (bridge) => settleLoad(bridge.invoke('memory:settings')),
  view: MemorySection,
});
