/** Holds the tokens of a session, where a host has any. */
export interface TokenStore {
  getAccess(): string | null;
  getRefresh(): string | null;
  startRenewal(): Promise<string> | null;
  applyRefresh(): Promise<string>;
  purge(...reason: unknown[]): Promise<void>;
  accessExpiresAtIso(): string | null;
  deviceId(): string;
  isSignedIn(): boolean;
}

/** The cookie that the service sets beside the session's, which the page itself cannot read. */
export const SIGNED_IN_MARKER = '__Host-dovrane_app_signed_in';

/** In a browser the session travels in a cookie, so the page holds no token at all. */
export function createTokenStore(): TokenStore {
  return {
    getAccess: () => null,
    getRefresh: () => null,
    startRenewal: () => null,
    applyRefresh: () => Promise.resolve('over'),
    purge: () => Promise.resolve(),
    accessExpiresAtIso: () => null,
    deviceId: () => 'web',
    isSignedIn() {
      try {
        return document.cookie
          .split('; ')
          .some((entry) => entry.startsWith(`${SIGNED_IN_MARKER}=`));
      } catch {
        // Without readable cookies nobody can be signed in.
        return false;
      }
    },
  };
}
