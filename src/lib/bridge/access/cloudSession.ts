/** Who is signed in, as `cloud-session:status` answers and tells it. */
export interface CloudSession {
  signedIn: boolean;
  baseUrl: string | null;
  email: string | null;
  lastMembershipId: string | null;
  deviceId: string;
  hasRefreshToken: boolean;
  cloudReachable: boolean;
  accessTokenExpiresAt: string | null;
  primaryMembershipId: string | null;
  knownMembershipIds: string[];
}

/** What holds as long as nobody has said anything else. */
export const NO_CLOUD_SESSION: Readonly<CloudSession> = {
  signedIn: false,
  baseUrl: null,
  email: null,
  lastMembershipId: null,
  deviceId: '',
  hasRefreshToken: false,
  cloudReachable: true,
  accessTokenExpiresAt: null,
  primaryMembershipId: null,
  knownMembershipIds: [],
};
