import { generalSection } from './general/section.ts';
import { memorySection } from './memory/section.ts';
import { notificationsSection } from './notifications/section.ts';
import { profileSection } from './profile/section.ts';

/** The sections that the settings have themselves. They come together, since people go through them. */
export const ownSections = {
  general: generalSection,
  notifications: notificationsSection,
  memory: memorySection,
  profile: profileSection,
};
