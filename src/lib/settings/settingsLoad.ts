import type { LoadEvent } from '@sveltejs/kit';
import type { AgentSettings, MemorySettings } from '#lib/bridge/channels/settings.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import {
  DEP_AGENT_SETTINGS,
  DEP_MEMORY_SETTINGS,
  DEP_NOTIFICATION_PREFS,
  DEP_PUSH_DEVICES,
  DEP_SETTINGS,
  type LoadKey,
} from '#lib/core/loadKeys.ts';
import { inTimeToOpen } from '#lib/loading/opensInTime.svelte.ts';
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';
import {
  readNotificationsData,
  type NotificationsData,
} from './notifications/readNotificationsData.ts';
import { commandEnvelopeOf, type CommandEnvelope } from './profile/commandEnvelope.ts';
import { sectionOf, type SettingsSection } from './sections.ts';

export interface SettingsPageData extends SectionData {
  section: SettingsSection;
  /** What the section shows, where it comes after the page has opened. */
  late: Promise<Partial<SectionData>> | null;
}

/** What belongs to a section that is not shown is null, and so is what this build does not serve. */
interface SectionData {
  notifications: NotificationsData | null;
  memorySettings: SettledLoad<MemorySettings> | null;
  agentSettings: SettledLoad<AgentSettings> | null;
  commandEnvelope: SettledLoad<CommandEnvelope> | null;
}

const SECTION_KEYS: Record<SettingsSection, readonly LoadKey[]> = {
  general: [],
  notifications: [DEP_PUSH_DEVICES, DEP_NOTIFICATION_PREFS],
  memory: [DEP_MEMORY_SETTINGS],
  profile: [DEP_AGENT_SETTINGS],
};

/** Reads only what the section shows. One failed reading leaves the others as they are. */
export async function settingsLoad({
  params,
  url,
  fetch,
  depends,
  untrack,
}: Pick<
  LoadEvent<{ section?: string }>,
  'params' | 'url' | 'fetch' | 'depends' | 'untrack'
>): Promise<SettingsPageData> {
  const section = sectionOf(params.section);
  depends(DEP_SETTINGS, ...SECTION_KEYS[section]);
  await bridgeReady;
  const bridge = loadBridge(fetch);
  const pathname = untrack(() => url.pathname);
  const { read, late } = await inTimeToOpen(pathname, readSection(section, bridge));
  return {
    section,
    notifications: null,
    memorySettings: null,
    agentSettings: null,
    commandEnvelope: null,
    ...read,
    late,
  };
}

async function readSection(
  section: SettingsSection,
  bridge: RouteBridge | null,
): Promise<Partial<SectionData>> {
  if (!bridge) return {};
  switch (section) {
    case 'general':
      return {};
    case 'notifications':
      return { notifications: await readNotificationsData(bridge) };
    case 'memory':
      return { memorySettings: await settleLoad(bridge.invoke('memory:settings')) };
    case 'profile': {
      const [agentSettings, commandEnvelope] = await Promise.all([
        settleLoad(bridge.invoke('agentSettings:get')),
        isChannelAvailable('agent:commandEnvelope')
          ? settleLoad(bridge.invoke('agent:commandEnvelope').then(commandEnvelopeOf))
          : null,
      ]);
      return { agentSettings, commandEnvelope };
    }
  }
}
