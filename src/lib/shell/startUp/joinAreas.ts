import { joinChannels } from '#lib/bridge/channels/areaChannels.ts';
import { joinEvents } from '#lib/bridge/live/areaEvents.ts';
import { joinFileViews } from '#lib/area/fileViews.ts';
import { joinKinds } from '#lib/area/kinds.ts';
import { joinThings } from '#lib/area/things.ts';
import { joinLibrarySources } from '#lib/library/librarySources.ts';
import { joinAbsentPages } from '#lib/loading/absentPages.ts';
import { joinMakings } from '#lib/library/makings.ts';
import { joinSections } from '#lib/settings/sections.ts';
import { joinAttachEntries } from '#lib/threads/attachEntries.ts';
import { joinCommands } from '#lib/threads/composerCommands.ts';
import { areas } from '../../areas.ts';

/** Hands on what the areas hand in to whoever asks for it, before the first page begins. */
export function joinAreas(): void {
  joinChannels(areas.map(({ channels }) => channels));
  joinEvents(areas.map(({ events }) => events));
  joinSections(areas);
  joinCommands(areas);
  joinAttachEntries(areas);
  joinKinds(areas);
  joinFileViews(areas);
  joinMakings(areas);
  joinLibrarySources(areas);
  const things = areas.flatMap((area) => Object.entries(area.things ?? {}));
  joinThings(things);
  joinAbsentPages(things.map(([kind, { absent }]) => [kind, absent]));
}
