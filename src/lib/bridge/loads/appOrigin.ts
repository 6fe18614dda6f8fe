import { APP_BASE_URL } from '#lib/core/buildSettings.ts';
import { isDesktop, isWeb } from '#lib/core/platform.ts';
import { getCloudSession } from '../live/cloudSession.svelte.ts';

/** The origin of links that are handed to others; empty when nobody else could open them. */
export function appOrigin(): string {
  const own = typeof window === 'undefined' ? '' : window.location.origin;
  if (isWeb && own) return own;
  if (!getCloudSession().baseUrl) return '';
  // A build that names no public address is served at one itself.
  return APP_BASE_URL || (isDesktop ? '' : own);
}
