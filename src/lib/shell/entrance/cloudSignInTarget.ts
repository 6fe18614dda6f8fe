import { APP_BASE_URL } from '#lib/core/buildSettings.ts';
import { platformKind } from '#lib/core/platform.ts';

/** Where signing in happens. An `external` address is opened in a browser, outside the client. */
export interface CloudSignInTarget {
  href: string;
  external: boolean;
}

export function cloudSignInTarget(platform = platformKind): CloudSignInTarget {
  return platform === 'mobile'
    ? { href: '/native/sign-in', external: false }
    : { href: `${APP_BASE_URL}/login`, external: true };
}
