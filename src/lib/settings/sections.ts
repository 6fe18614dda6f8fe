import { error } from '@sveltejs/kit';
import type { Area } from '#lib/area/area.ts';
import { fetchFrom } from '#lib/area/fetchFrom.ts';
import type { SettingsSection } from '#lib/area/settingsSection.ts';

let sections: readonly SettingsSection[] = [];

/** The start of the page or of a test hands on what the areas hand in. */
export function joinSections(areas: readonly Area[]): void {
  sections = areas.flatMap((area) =>
    (area.settings ?? []).map((section) => ({
      ...section,
      content: () => fetchFrom(area, section.content),
    })),
  );
}

/** In the order of their navigation. */
export function settingsSections(): readonly SettingsSection[] {
  return sections;
}

/** The section that an address names; an unknown one ends the load. */
export function sectionOf(name = 'general'): SettingsSection {
  const section = sections.find((known) => known.name === name);
  if (!section) error(404, `Unknown settings section: ${name}`);
  return section;
}
