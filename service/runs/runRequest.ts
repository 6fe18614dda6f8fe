import { CALIBRES, calibreModelName } from '#lib/core/calibres.ts';
import { normalizeLocale, resolveLocale, type Locale } from '#lib/core/texts/locale.ts';
import type { Account } from '../common/accounts.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { profileValue } from '../settings/profile.ts';

const MODELS: ReadonlySet<string> = new Set([...CALIBRES, ...CALIBRES.map(calibreModelName)]);

/** Why a run may not start; the reason is one of the causes that pages have texts for. */
export function refuseRun(model: string | null | undefined): Refusal | undefined {
  if (model == null || MODELS.has(model)) return undefined;
  return refuse(422, `There is no model “${model}”.`, { reason: 'model_not_allowed' });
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
