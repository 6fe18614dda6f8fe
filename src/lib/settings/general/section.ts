import { sectionContent } from '#lib/area/settingsSection.ts';
import GeneralSection from './GeneralSection.svelte';

export const generalSection = sectionContent({
  keys: [],
  // All of it is known since the page has started.
  read: async () => null,
  view: GeneralSection,
});
