import type { Area } from '#lib/area/area.ts';
import type { profileRoutes } from '#lib/bridge/channels/profile.ts';
import type { profileHandlers } from '#lib/bridge/settings/profilePush.ts';
import type {
  connectorRoutes,
  DesktopSettings,
  permissionRoutes,
  secretRoutes,
  settingsRoutes,
} from './channels.ts';
import type { ConnectorTexts } from './connectorTexts.ts';
import { settingsEvents } from './events.ts';
import type { RuleTexts } from './ruleTexts.ts';
import type { SecretTexts } from './secretTexts.ts';
import type french from './texts/fr.ts';

export interface Settings {
  texts: typeof french | SecretTexts | RuleTexts | ConnectorTexts;
  channels: typeof settingsRoutes &
    typeof secretRoutes &
    typeof connectorRoutes &
    typeof permissionRoutes &
    typeof profileRoutes &
    typeof profileHandlers &
    DesktopSettings;
  events: typeof settingsEvents;
}

/** How Dovrane and the agents are for one person. */
export const settings: Area<Settings> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  channels: {
    classes: {
      'agent:commandEnvelope': 'desktop-only',
      'agentSettings:get': 'api',
      'agentSettings:save': 'api',
      'connector:connect': 'api',
      'connector:disconnect': 'api',
      'connector:list': 'api',
      'memory:saveSettings': 'api',
      'memory:settings': 'api',
      'permissionRules:create': 'api',
      'permissionRules:edit': 'api',
      'permissionRules:list': 'api',
      'permissionRules:remove': 'api',
      'permissions:listLocalRules': 'desktop-only',
      'permissions:listSessionRules': 'desktop-only',
      'permissions:removeLocalRule': 'desktop-only',
      'permissions:removeSessionRule': 'desktop-only',
      'profile:get': 'api',
      'profile:set': 'both',
      'secret:get': 'api',
      'secret:list': 'api',
      'secret:put': 'api',
      'secret:remove': 'api',
      'workspaceAgentSettings:get': 'api',
      'workspaceAgentSettings:save': 'api',
    },
    async rows() {
      const { connectorRoutes, permissionRoutes, secretRoutes, settingsRoutes } =
        await import('./channels.ts');
      return { ...settingsRoutes, ...secretRoutes, ...connectorRoutes, ...permissionRoutes };
    },
    sharedRows: async () => (await import('#lib/bridge/channels/profile.ts')).profileRoutes,
    handlers: async () => (await import('#lib/bridge/settings/profilePush.ts')).profileHandlers,
  },
  events: settingsEvents,
  settings: async () => (await import('./ownSections.ts')).ownSections(),
  palette: async () => (await import('./settingsOffers.ts')).settingsOffers,
};
