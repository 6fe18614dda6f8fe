import { SUPPORTED_LOCALES, type Locale } from '@dovrane/ui/languages/locale.ts';
import { expect, it } from 'vitest';
import { areas } from '../areas.ts';
import { chooseScenario } from './play.ts';
import { PROPOSED_REQUESTS } from './proposedRequests.ts';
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
  ['en', 'Research machine learning', 'research', 'machine learning'],
  ['en', 'Tidy up my files', 'tidyFiles', 'Tidy up my files'],
  ['fr', 'Range les fichiers', 'tidyFiles', 'Range les fichiers'],
  ['de', 'Räum die Dateien auf', 'tidyFiles', 'Räum die Dateien auf'],
  ['en', 'Give me a brief overview of the tides', 'explain', 'a brief overview of the tides'],
  ['en', 'Hi, can you plan a lesson on tides? Thank you!', 'lesson', 'tides'],
  ['fr', 'prepare une lecon sur les volcans stp', 'lesson', 'les volcans stp'],
  ['fr', 'Merci de préparer une leçon sur les volcans', 'lesson', 'les volcans'],
  ['en', 'Write a letter about hi-fi systems', 'letter', 'hi-fi systems'],
  ['en', 'Hi-fi', 'clarify', 'Hi-fi'],
  ['en', 'Tides', 'clarify', 'Tides'],
  ['en', '/play lesson on the tides', 'lesson', 'the tides'],
  ['en', '/play', 'catalogue', 'The scenarios there are'],
  ['en', '/play nothing', 'catalogue', 'The scenarios there are'],
  ['en', '/playground rules', 'clarify', '/playground rules'],
])('finds what to do by what is asked (%s): %s', (locale, objective, name, about) => {
  const { scenario, subject } = chooseScenario({ handedIn: areas }, objective, locale);
  expect([scenario.name, readRequest(subject, locale).subject]).toEqual([name, about]);
});

it.each<[Locale, string, string]>([
  ['en', 'Please proofread this', 'reviseWord'],
  ['fr', 'Relis ma lettre', 'reviseWord'],
  ['de', 'Mach den Text kürzer', 'reviseWord'],
  ['en', 'What do neap tides do?', 'noModel'],
  ['en', 'Plan a lesson on tides', 'lesson'],
])('looks over the Word document that is open when asked to (%s): %s', (locale, words, name) => {
  const brought = { open: 'docx' };
  const { scenario } = chooseScenario({ handedIn: areas }, words, locale, undefined, brought);
  expect(scenario.name).toBe(name);
});

it.each<[Locale, string, string]>([
  ['en', 'hi', 'greeting'],
  ['en', 'Hello there, how are you?', 'greeting'],
  ['fr', 'BONJOUR !', 'greeting'],
  ['de', 'Grüezi, ich bin Ada', 'greeting'],
  ['es', '¡Buenos días!', 'greeting'],
  ['en', 'What can you do?', 'greeting'],
  ['fr', 'merci beaucoup!', 'thanks'],
  ['de', 'Danke dir :)', 'thanks'],
  ['de', 'Super, vielen Dank für den Brief!', 'thanks'],
  ['it', 'Perfetto 👍', 'thanks'],
  ['pt', 'Obrigado, ajudou muito', 'thanks'],
  ['en', 'Thanks, but what is the capital of Peru?', 'noModel'],
  ['en', 'Thank-you letter to my teacher', 'letter'],
  ['en', 'Hey, how do volcanoes form?', 'explain'],
  ['fr', 'Comment connecter un modèle ?', 'noModel'],
  ['en', 'How old is the Pope?', 'noModel'],
  ['de', 'Ja', 'noModel'],
  ['en', 'Un conto, per favore!', 'exerciseBill'],
  ['it', 'la cuenta por favor', 'exerciseBill'],
  ['en', 'A Word report on the tides', 'wordReport'],
  ['de', 'Schreib einen Bericht über Gezeiten als Word-Datei', 'wordReport'],
  ['fr', 'Fais un rapport sur les marées en Word', 'wordReport'],
  ['en', 'Write a 500-word report on the tides', 'research'],
  ['en', 'Write a letter to my landlord as a Word document', 'letter'],
  ['en', 'Make it a Word document', 'noModel'],
])('answers as people expect (%s): %s', (locale, objective, name) => {
  expect(chooseScenario({ handedIn: areas }, objective, locale).scenario.name).toBe(name);
});

it.each([
  ['says so where the files hold the answer', 1, 'skillOff'],
  ['says nothing of it where they do not', 0, 'noModel'],
])('does not answer from files when that is switched off: %s', (_, held, name) => {
  const brought = { held, off: new Set(['answerFromFiles']) };
  const words = 'When does the hall open?';
  const chosen = chooseScenario({ handedIn: areas }, words, 'en', undefined, brought);
  expect(chosen.scenario.name).toBe(name);
});

it.each(SUPPORTED_LOCALES)('has work for every request that it proposes: %s', (locale) => {
  const chosen = PROPOSED_REQUESTS[locale].map(
    (prompt) => chooseScenario({ handedIn: areas }, prompt, locale).scenario.name,
  );
  expect(chosen).toEqual(['lesson', 'webPage', 'researchLearning', 'letter']);
});

it.each<[Locale, string, string, string]>([
  ['en', 'lesson', 'They are nine', 'fitLesson'],
  ['de', 'lesson', 'Es ist eine 4. Klasse', 'fitLesson'],
  ['fr', 'fitLesson', 'Et s’ils avaient douze ans ?', 'fitLesson'],
  ['en', 'lesson', 'Make the lesson simpler, for 9-year-olds', 'fitLesson'],
  ['en', 'lesson', 'A lesson on tides for nine-year-olds', 'lesson'],
  ['it', 'lesson', 'Scuola dell’infanzia', 'fitLesson'],
  ['en', 'lesson', 'We only have 30 minutes', 'noModel'],
  ['en', 'letter', 'Could you repair the heating by Friday?', 'askInLetter'],
  ['en', 'letter', 'Now plan a lesson on tides', 'lesson'],
  ['de', 'letter', 'Mach ihn bitte etwas freundlicher', 'noModel'],
  ['en', 'webPage', 'Make the background of it blue', 'noModel'],
  ['en', 'webPage', 'Is it on the web now?', 'noModel'],
])('tells an answer from a new request (%s, after %s): %s', (locale, scenario, words, name) => {
  const before = { scenario, subject: 'Tides', answers: {} };
  const chosen = chooseScenario({ handedIn: areas }, words, locale, before);
  expect(chosen.scenario.name).toBe(name);
});
