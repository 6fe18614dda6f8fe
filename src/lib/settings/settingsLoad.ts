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
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';
import {
  readNotificationsData,
  type NotificationsData,
} from './notifications/readNotificationsData.ts';
import { commandEnvelopeOf, type CommandEnvelope } from './profile/commandEnvelope.ts';
import { sectionOf, type SettingsSection } from './sections.ts';

/** What belongs to a section that is not shown is null, and so is what this build does not serve. */
export interface SettingsPageData {
  section: SettingsSection;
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

type Reads = Partial<Omit<SettingsPageData, 'section'>>;

/** Reads only what the section shows. One failed reading leaves the others as they are. */
export async function settingsLoad({
  params,
  fetch,
  depends,
}: Pick<
  LoadEvent<{ section?: string }>,
  'params' | 'fetch' | 'depends'
>): Promise<SettingsPageData> {
  const section = sectionOf(params.section);
  depends(DEP_SETTINGS, ...SECTION_KEYS[section]);
  await bridgeReady;
  const bridge = loadBridge(fetch);
  return {
    section,
    notifications: null,
    memorySettings: null,
    agentSettings: null,
    commandEnvelope: null,
    ...(bridge && (await readSection(section, bridge))),
  };
}

async function readSection(section: SettingsSection, bridge: RouteBridge): Promise<Reads> {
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
