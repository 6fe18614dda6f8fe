import type { Locale } from '#lib/core/texts/locale.ts';
import { readRequest } from './request.ts';
import type { Scenario } from './scenario.ts';
import { catalogue, scenarioFor, scenarioNamed } from './scenarios/all.ts';

/**
 * What an agent does about a request. "/play lesson on volcanoes" plays the scenario `lesson` as if
 * "on volcanoes" had been asked; a name that there is none of shows which there are.
 */
export function chooseScenario(
  objective: string,
  locale: Locale,
): { scenario: Scenario; subject: string } {
  const played = /^\/play(?:\s+(\S+))?(?:\s+([^]+))?$/.exec(objective.trim());
  if (!played) {
    return { scenario: scenarioFor(readRequest(objective, locale)), subject: objective };
  }
  const [, name, asked = ''] = played;
  const scenario = (name !== undefined && scenarioNamed(name)) || catalogue;
  const subject = asked || (scenario.suits ? EXAMPLE[locale] : scenario.title);
  return { scenario, subject };
}

/** What everyday scenarios are about when nothing else is said. */
const EXAMPLE: Record<Locale, string> = {
  en: 'the tides',
  fr: 'les marées',
  de: 'Gezeiten',
  it: 'le maree',
  es: 'las mareas',
  pt: 'as marés',
};
