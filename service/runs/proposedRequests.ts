import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { skillsHref } from '#lib/core/routes/knowledge.ts';
import { startHref } from '#lib/core/routes/threads.ts';
import type { ProposedRequest } from '../area/proposedRequest.ts';
import type { Words } from '../area/scenario.ts';
import type { Service } from '../common/service.ts';
import { skillsOff } from '../skills/skills.ts';
import { lessonSkill } from './skills/lesson.ts';
import { letterSkill } from './skills/letter.ts';
import { researchSkill } from './skills/research.ts';
import { webPageSkill } from './skills/webPage.ts';

/** What every agent can do on a fresh machine: a lesson, a web page, a report, a letter. */
export const PROPOSED_REQUESTS: Record<Locale, readonly string[]> = {
  fr: [
    'Préparez une leçon sur la photosynthèse',
    'Faites une page web pour notre fête de rue',
    'Recherchez comment retenir ce que l’on apprend, avec des sources',
    'Écrivez une lettre à notre régie au sujet du chauffage',
  ],
  en: [
    'Plan a lesson on photosynthesis',
    'Make a web page for our street party',
    'Research how to remember what you learn, with sources',
    'Write a letter to our landlord about the heating',
  ],
  de: [
    'Planen Sie eine Lektion über Fotosynthese',
    'Erstellen Sie eine Webseite für unser Strassenfest',
    'Recherchieren Sie, wie man Gelerntes behält, mit Quellen',
    'Schreiben Sie einen Brief an unsere Hausverwaltung über die Heizung',
  ],
  it: [
    'Prepara una lezione sulla fotosintesi',
    'Crea una pagina web per la nostra festa della via',
    'Fai una ricerca su come ricordare quello che si impara, con fonti',
    'Scrivi una lettera all’amministrazione del palazzo sul riscaldamento',
  ],
  es: [
    'Prepara una clase sobre la fotosíntesis',
    'Crea una página web para nuestra fiesta de la calle',
    'Investiga cómo recordar lo que se aprende, con fuentes',
    'Escribe una carta a nuestro casero sobre la calefacción',
  ],
  pt: [
    'Preparar uma aula sobre a fotossíntese',
    'Criar uma página web para a nossa festa da rua',
    'Pesquisar como reter o que se aprende, com fontes',
    'Escrever uma carta ao senhorio sobre o aquecimento',
  ],
};

/** The skills that they take, in the same order. */
const SKILLS = [lessonSkill, webPageSkill, researchSkill, letterSkill];

const MOST = 4;

/** First what the person's own things answer, then what every agent can do, as far as it is switched on. */
export function proposedRequests(
  service: Service,
  accountId: string,
  locale: Locale,
): ProposedRequest[] {
  const off = skillsOff(service, accountId);
  const own = service.handedIn.flatMap((area) => area.proposes?.(service, accountId, off) ?? []);
  const usual = PROPOSED_REQUESTS[locale].filter((_, at) => !off.has(SKILLS[at]?.id ?? ''));
  return [...own, ...usual.map((prompt) => ({ prompt, project: null }))].slice(0, MOST);
}

/** The same as a list of links: each lays the request into the composer of the start page. */
export function listedRequests(service: Service, accountId: string, locale: Locale): string {
  const links = proposedRequests(service, accountId, locale).map(
    ({ prompt, project }) => `- [${prompt}](${startHref(project, { prompt })})`,
  );
  return links.join('\n') || `- [${SWITCH_ON[locale]}](${skillsHref()})`;
}

const SWITCH_ON: Words = {
  fr: 'Réactiver des compétences',
  en: 'Switch skills on again',
  de: 'Fähigkeiten wieder einschalten',
  it: 'Riattivare le competenze',
  es: 'Activar de nuevo las habilidades',
  pt: 'Voltar a ligar competências',
};
