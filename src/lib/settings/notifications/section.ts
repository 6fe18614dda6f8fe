import { sectionContent } from '#lib/area/settingsSection.ts';
import { DEP_NOTIFICATION_PREFS, DEP_PUSH_DEVICES } from '#lib/core/loadKeys.ts';
import NotificationsSection from './NotificationsSection.svelte';
import { readNotificationsData } from './readNotificationsData.ts';

export const notificationsSection = sectionContent({
  keys: [DEP_PUSH_DEVICES, DEP_NOTIFICATION_PREFS],
  read: readNotificationsData,
  view: NotificationsSection,
});
