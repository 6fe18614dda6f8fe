import { normalizeLocale, resolveLocale, type Locale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { EFFORT_LEVELS, permissionModeOf } from '#lib/bridge/channels/turnSettings.ts';
import { CALIBRES, calibreModelName, type Calibre } from '#lib/core/calibres.ts';
import type { Account } from '../common/accounts.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { profileValue } from '../settings/profile.ts';

/** How an agent is to think and act in a turn; what is not known counts as not said. */
export const effortSchema = v.fallback(v.nullish(v.picklist(EFFORT_LEVELS)), undefined);
export const permissionModeSchema = v.optional(v.pipe(v.unknown(), v.transform(permissionModeOf)));

const MODELS: ReadonlySet<string> = new Set([...CALIBRES, ...CALIBRES.map(calibreModelName)]);

/** Why a run may not start; the reason is one of the causes that pages have texts for. */
export function refuseRun(model: string | null | undefined): Refusal | undefined {
  if (model == null || MODELS.has(model)) return undefined;
  return refuse(422, `There is no model “${model}”.`, { reason: 'model_not_allowed' });
}

/** The tier that a turn asks for, else the one that the person prefers. */
export function tierOf(service: Service, accountId: string, model: string | undefined): Calibre {
  const named = model ?? profileValue(service, accountId, 'defaultModel');
  return CALIBRES.find((tier) => named === tier || named === calibreModelName(tier)) ?? 'flash';
}

/** The language in which an agent answers: the person's setting, else that of their page. */
export function answerLocale(
  service: Service,
  { id, locale }: Account,
  pageLocale: string | undefined,
): Locale {
  return (
    normalizeLocale(profileValue(service, id, 'responseLanguage')) ??
    normalizeLocale(pageLocale) ??
    resolveLocale(locale)
  );
}
