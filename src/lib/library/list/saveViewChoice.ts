import { toast } from '@dovrane/ui';
import type { Profile } from '#lib/bridge/channels/profileSchema.ts';
import { updateProfile } from '#lib/bridge/settings/configStore.ts';
import { translate } from '#lib/core/translate.svelte.ts';

/** Keeps how the person wants to see lists, on every device of theirs. */
export async function saveViewChoice(
  choice: Partial<Pick<Profile, 'libraryView' | 'libraryOpensIn'>>,
): Promise<void> {
  try {
    await updateProfile(choice);
  } catch {
    // What the failure was matters less than that the list keeps its look for now.
    toast(translate('library.settingFailed'), 'bad');
  }
}
