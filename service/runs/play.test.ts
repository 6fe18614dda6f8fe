import { expect, it } from 'vitest';
import type { Locale } from '#lib/core/texts/locale.ts';
import { areas } from '../areas.ts';
import { chooseScenario } from './play.ts';
import { readRequest } from './request.ts';

it.each<[Locale, string, string, string]>([
  ['en', 'Plan a lesson on photosynthesis', 'lesson', 'photosynthesis'],
  ['fr', 'Prépare une leçon sur les volcans', 'lesson', 'les volcans'],
  ['de', 'Bitte eine Lektion über Vulkane planen', 'lesson', 'Vulkane'],
  ['it', 'Prepara una lezione sui vulcani', 'lesson', 'vulcani'],
  ['en', 'Help me write a letter to my landlord about the heating', 'letter', 'the heating'],
  ['de', 'Schreib einen Brief zur Heizung', 'letter', 'Heizung'],
  ['es', 'Escribe una carta sobre la calefacción', 'letter', 'la calefacción'],
  ['fr', 'Fais une page web pour notre fête de quartier', 'webPage', 'notre fête de quartier'],
  ['pt', 'Cria uma página web sobre marés', 'webPage', 'marés'],
  ['en', 'Research how tides work, with sources', 'research', 'how tides work'],
  ['de', 'Schreib einen Bericht über Gezeiten', 'research', 'Gezeiten'],
  ['en', 'Tidy up my files', 'tidyFiles', 'Tidy up my files'],
  ['fr', 'Range les fichiers', 'tidyFiles', 'Range les fichiers'],
  ['de', 'Räum die Dateien auf', 'tidyFiles', 'Räum die Dateien auf'],
  ['en', 'Give me a brief overview of the tides', 'explain', 'a brief overview of the tides'],
  ['en', 'Tides', 'clarify', 'Tides'],
  ['en', '/play lesson on the tides', 'lesson', 'the tides'],
  ['en', '/play', 'catalogue', 'The scenarios there are'],
  ['en', '/play nothing', 'catalogue', 'The scenarios there are'],
  ['en', '/playground rules', 'clarify', '/playground rules'],
])('finds what to do by what is asked (%s): %s', (locale, objective, name, about) => {
  const { scenario, subject } = chooseScenario({ handedIn: areas }, objective, locale);
  expect([scenario.name, readRequest(subject, locale).subject]).toEqual([name, about]);
});
