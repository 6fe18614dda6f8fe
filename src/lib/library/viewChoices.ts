import type { Profile } from '#lib/bridge/channels/profileSchema.ts';
import { profileSettings } from '#lib/bridge/settings/profileSettings.ts';
import { LIBRARY_VIEWS, type LibraryView } from './listing.ts';

/** How a person wants to see lists, and where files open. Their profile says so, or what came with the page's start. */

type Choices = Partial<Pick<Profile, 'libraryView' | 'libraryOpensIn'>>;

interface StartData {
  profileSettings?: { readonly values: Readonly<Record<string, string>> } | undefined;
}

const startData = (): StartData => ({ profileSettings: profileSettings.get() });

export function viewOfProfile(profile: Choices, start: StartData = startData()): LibraryView {
  return viewOrFallback(chosen('libraryView', profile, start), LIBRARY_VIEWS[0]);
}

export function viewOrFallback(value: unknown, fallback: LibraryView): LibraryView {
  return LIBRARY_VIEWS.find((view) => view === value) ?? fallback;
}

/** An address may ask for another view than the person's own. */
export function viewOfUrl(
  { searchParams }: { searchParams: Pick<URLSearchParams, 'get'> },
  profile: Choices,
  start?: StartData,
): LibraryView {
  return viewOrFallback(searchParams.get('view'), viewOfProfile(profile, start));
}

/** Whether files open in a new tab, as they do for whoever never chose. */
export function opensInTab(profile: Choices, start: StartData = startData()): boolean {
  return chosen('libraryOpensIn', profile, start) !== 'here';
}

/** For a link to a file. */
export const newTabLinkAttributes = (inTab: boolean) =>
  inTab ? ({ target: '_blank', rel: 'noopener' } as const) : {};

const chosen = (key: keyof Choices, profile: Choices, { profileSettings }: StartData) =>
  profile[key] || profileSettings?.values[key];
