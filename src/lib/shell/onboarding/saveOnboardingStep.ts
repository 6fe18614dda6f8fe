import type { Profile } from '#lib/bridge/channels/profileSchema.ts';

/** What a new person tells of themselves, and the model that their agents use by default. */
export interface OnboardingStep {
  profile: Partial<Profile>;
  /** Empty for whatever the service proposes. */
  defaultModel: string;
}

export interface OnboardingHost {
  updateProfile(changes: Partial<Profile>): Promise<void>;
  /** Goes on once the step is stored. */
  proceed(): void;
}

export type SaveOutcome = { saved: true } | { saved: false; error: unknown };

export async function saveOnboardingStep(
  { profile, defaultModel }: OnboardingStep,
  { updateProfile, proceed }: OnboardingHost,
): Promise<SaveOutcome> {
  try {
    await updateProfile({ ...profile, defaultModel });
  } catch (error) {
    return { saved: false, error };
  }
  proceed();
  return { saved: true };
}
