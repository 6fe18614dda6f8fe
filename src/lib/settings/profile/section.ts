import { sectionContent } from '#lib/area/settingsSection.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { DEP_AGENT_SETTINGS } from '#lib/core/loadKeys.ts';
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';
import type { AgentSettings } from '../channels.ts';
import { commandEnvelopeOf, type CommandEnvelope } from './commandEnvelope.ts';
import ProfileSection from './ProfileSection.svelte';

export interface ProfileData {
  agentSettings: SettledLoad<AgentSettings>;
  /** Null where no commands run on this device. */
  commandEnvelope: SettledLoad<CommandEnvelope> | null;
}

export const profileSection = sectionContent({
  keys: [DEP_AGENT_SETTINGS],
  read: readProfileData,
  view: ProfileSection,
});

async function readProfileData(bridge: RouteBridge): Promise<ProfileData> {
  const [agentSettings, commandEnvelope] = await Promise.all([
    settleLoad(bridge.invoke('agentSettings:get')),
    isChannelAvailable('agent:commandEnvelope')
      ? settleLoad(bridge.invoke('agent:commandEnvelope').then(commandEnvelopeOf))
      : null,
  ]);
  return { agentSettings, commandEnvelope };
}
