import { error } from '@sveltejs/kit';
import type { Area } from '#lib/area/area.ts';
import type { Connectable } from '#lib/area/connectable.ts';
import { fetchFrom } from '#lib/area/fetchFrom.ts';
import type { SettingsSection } from '#lib/area/settingsSection.ts';

let areas: readonly Area[] = [];

/** The start of the page or of a test hands on what the areas hand in. */
export function joinSections(all: readonly Area[]): void {
  areas = all;
}

/** In the order of their navigation. */
export async function settingsSections(): Promise<SettingsSection[]> {
  return (await Promise.all(areas.map(sectionsOf))).flat();
}

/** The services that can be connected, in the order of the areas. */
export async function connectables(): Promise<Connectable[]> {
  const offers = areas.map((area) => (area.connects ? fetchFrom(area, area.connects) : []));
  return (await Promise.all(offers)).flat();
}

/** The section that an address names; an unknown one ends the load. */
export function sectionNamed(
  name: string | undefined,
  sections: readonly SettingsSection[],
): SettingsSection {
  const section = sections.find((known) => known.name === (name ?? 'general'));
  if (!section) error(404, `Unknown settings section: ${name}`);
  return section;
}

async function sectionsOf(area: Area): Promise<readonly SettingsSection[]> {
  return area.settings ? fetchFrom(area, area.settings) : [];
}
