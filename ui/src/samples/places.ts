import type { IconSource } from '../glyphs/icon.ts';
import { discussion, document, notifications, people, settings, stats } from '../icons/roles.ts';

export interface Place {
  /** What its address calls it. */
  page: string;
  label: string;
  icon: IconSource;
  href: string;
}

export const DOCUMENTS: Place = {
  page: 'documents',
  label: 'Documents',
  icon: document,
  href: '?area=list',
};

export const CONVERSATION: Place = {
  page: 'conversation',
  label: 'Last light at the harbour',
  icon: discussion,
  href: '?area=conversation',
};

export const SETTINGS: readonly Place[] = [
  { page: 'general', label: 'General', icon: settings },
  { page: 'notifications', label: 'Notifications', icon: notifications },
  { page: 'people', label: 'People', icon: people },
  { page: 'usage', label: 'Usage', icon: stats },
].map((place) => ({ ...place, href: `?area=settings&page=${place.page}` }));

/** The page of the settings that the address names. */
export function settingsPlace({ searchParams }: URL): Place {
  const [first = DOCUMENTS] = SETTINGS;
  return SETTINGS.find(({ page }) => page === searchParams.get('page')) ?? first;
}
