export type PlatformKind = 'web' | 'mobile' | 'desktop';

declare const __BUILD_TARGET__: PlatformKind;

/** The build's target, fixed when the client is built; the service, which has no build, is "mobile". */
export const platformKind: PlatformKind =
  typeof __BUILD_TARGET__ === 'undefined' ? 'mobile' : __BUILD_TARGET__;

export const isWeb = platformKind === 'web';
export const isDesktop = platformKind === 'desktop';
/** The client talks to the service itself instead of through a desktop shell. */
export const isWebOrMobile = !isDesktop;
