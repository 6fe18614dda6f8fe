import * as v from 'valibot';
import { pageChannel, type PageTools } from '../channels/pageChannel.ts';
import { profilePushRoute } from '../channels/profile.ts';
import { profileUpserts, type Profile } from '../channels/profileSchema.ts';
import { currentProfileSettings, setCurrentProfileSettings } from './profileSettings.ts';

const resultSchema = v.object({ status: v.string(), rev: v.optional(v.number()) });
const answerSchema = v.object({
  results: v.object({
    user_settings: v.object({ upserts: v.array(v.fallback(v.nullable(resultSchema), null)) }),
  }),
});

export const profileHandlers = {
  /** Changes the given members of the person's profile. */
  'profile:set': pageChannel(pushProfile),
};

/**
 * Sends changes of the synced profile. What others changed meanwhile is not overwritten: those keys
 * are read again, so that the next change builds on them, and the call fails by naming them.
 */
async function pushProfile(
  changes: Partial<Profile>,
  { client, tokens, invoke }: PageTools,
): Promise<void> {
  const deviceId = tokens.deviceId();
  const known = currentProfileSettings();
  const upserts = profileUpserts(changes, known.revs, deviceId);
  if (upserts.length === 0) return;
  const { err, res } = await client.post(profilePushRoute.address, {
    deviceId,
    changes: { user_settings: { upserts } },
  });
  if (err) throw new Error(`profile:set: ${err.kind}`);

  const answer = v.safeParse(answerSchema, res);
  const results = answer.success ? answer.output.results.user_settings.upserts : [];
  const { values, revs } = currentProfileSettings();
  const next = { values: { ...values }, revs: { ...revs } };
  const refused: string[] = [];
  for (const [index, { key, value }] of upserts.entries()) {
    const result = results[index];
    if (result?.status === 'applied' && result.rev !== undefined) {
      next.values[key] = value;
      next.revs[key] = result.rev;
    } else {
      refused.push(`${key} ${result?.status ?? 'unanswered'}`);
    }
  }
  setCurrentProfileSettings(next);
  if (refused.length === 0) return;
  // The refusal is what the caller must hear of, also when this reading fails too.
  await invoke('profile:get').catch(() => {});
  throw new Error(`profile:set: ${refused.join(', ')}`);
}
