import {
  EMPTY_PROFILE,
  overlayProfile,
  profileSettingsFromSync,
  type Profile,
  type SettingsRow,
  type SettingsUpsert,
} from './profileSchema.ts';
import { route } from './route.ts';

/** Rows as a sync pull carries them. */
export interface WireSettings {
  domains: { user_settings: { rows: SettingsRow[] } };
}

export interface WireProfilePush {
  deviceId: string;
  changes: { user_settings: { upserts: SettingsUpsert[] } };
}

/** One result for each change, in their order. */
export interface WireProfilePushed {
  results: {
    user_settings: {
      upserts: { status: 'applied' | 'conflict' | 'refused'; rev?: number }[];
    };
  };
}

/** The request behind `profile:set`, a channel that the page answers itself. */
export const profilePushRoute = route<WireProfilePush, WireProfilePushed>()({
  method: 'POST',
  address: '/v1/sync/push',
});

export const profileRoutes = {
  'profile:get': route<object, WireSettings>()({
    method: 'GET',
    address: '/v1/profile',
    transform(pull, _, { keepProfileSettings }): Profile {
      const read = profileSettingsFromSync(pull);
      return overlayProfile(EMPTY_PROFILE, (keepProfileSettings?.(read) ?? read).values);
    },
  }),
};
