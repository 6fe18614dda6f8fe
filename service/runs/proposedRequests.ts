import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { skillsHref } from '#lib/core/routes/knowledge.ts';
import { startHref } from '#lib/core/routes/threads.ts';
import type { Words } from '../area/scenario.ts';
import { lessonSkill } from './skills/lesson.ts';
import { letterSkill } from './skills/letter.ts';
import { researchSkill } from './skills/research.ts';
import { webPageSkill } from './skills/webPage.ts';

/** What a person can ask for on a fresh machine: a lesson, a letter, a web page, a report. */
export const PROPOSED_REQUESTS: Record<Locale, readonly string[]> = {
  fr: [
    'Préparez une leçon sur la photosynthèse',
    'Écrivez une lettre à notre régie au sujet du chauffage',
    'Faites une page web pour notre fête de rue',
    'Recherchez comment naissent les marées, avec des sources',
  ],
  en: [
    'Plan a lesson on photosynthesis',
    'Write a letter to our landlord about the heating',
    'Make a web page for our street party',
    'Research how tides come about, with sources',
  ],
  de: [
    'Planen Sie eine Lektion über Fotosynthese',
    'Schreiben Sie einen Brief an unsere Hausverwaltung über die Heizung',
    'Erstellen Sie eine Webseite für unser Strassenfest',
    'Recherchieren Sie, wie Gezeiten entstehen, mit Quellen',
  ],
  it: [
    'Prepara una lezione sulla fotosintesi',
    'Scrivi una lettera all’amministrazione del palazzo sul riscaldamento',
    'Crea una pagina web per la nostra festa della via',
    'Fai una ricerca su come nascono le maree, con fonti',
  ],
  es: [
    'Prepara una clase sobre la fotosíntesis',
    'Escribe una carta a nuestro casero sobre la calefacción',
    'Crea una página web para nuestra fiesta de la calle',
    'Investiga cómo se forman las mareas, con fuentes',
  ],
  pt: [
    'Preparar uma aula sobre a fotossíntese',
    'Escrever uma carta ao senhorio sobre o aquecimento',
    'Criar uma página web para a nossa festa da rua',
    'Pesquisar como se formam as marés, com fontes',
  ],
};

/** The skills that they take, in the same order. */
const SKILLS = [lessonSkill, letterSkill, webPageSkill, researchSkill];

/** The same as a list of links: each lays the request into the composer of the start page. */
export function proposedRequests(locale: Locale, off: ReadonlySet<string> = new Set()): string {
  const offered = PROPOSED_REQUESTS[locale].filter((_, at) => !off.has(SKILLS[at]?.id ?? ''));
  const links = offered.map((prompt) => `- [${prompt}](${startHref(null, { prompt })})`);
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
