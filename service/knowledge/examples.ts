import type { Request, Scenario } from '../area/scenario.ts';
import { questionIn } from './finding/projectFiles.ts';
import { ENOUGH } from './finding/tools.ts';
import { answerFromFilesSkill as skill } from './skill.ts';

/** Somebody wants to know something, and has brought nothing along that it may be about. */
function isQuestion({ asks, orders, said, plain, files, address }: Request): boolean {
  const isAsked = asks || (said.endsWith('?') && !orders);
  return isAsked && plain !== '' && files.length === 0 && address === undefined;
}

const steps: Scenario['steps'] = [
  {
    does: 'think',
    words: {
      en: 'The project has files. I look up what they say about this.',
      fr: 'Le projet a des fichiers. Je regarde ce qu’ils en disent.',
      de: 'Zum Projekt gehören Dateien. Ich sehe nach, was darin dazu steht.',
      it: 'Il progetto ha dei file. Guardo che cosa ne dicono.',
      es: 'El proyecto tiene archivos. Miro qué dicen sobre esto.',
      pt: 'O projeto tem ficheiros. Vejo o que dizem sobre isto.',
    },
  },
  {
    does: 'use',
    tool: 'knowledge_base_search',
    keeps: 'found',
    with: { query: '{{question}}', quotes: true },
    words: {
      en: 'Searches the project’s files',
      fr: 'Cherche dans les fichiers du projet',
      de: 'Sucht in den Dateien des Projekts',
      it: 'Cerca nei file del progetto',
      es: 'Busca en los archivos del proyecto',
      pt: 'Procura nos ficheiros do projeto',
    },
  },
  {
    does: 'say',
    when: 'found',
    words: {
      en: 'Here the project’s files come closest to your question:\n\n{{found}}',
      fr: 'C’est ici que les fichiers du projet s’approchent le plus de votre question :\n\n{{found}}',
      de: 'Hier kommen die Dateien des Projekts Ihrer Frage am nächsten:\n\n{{found}}',
      it: 'È qui che i file del progetto si avvicinano di più alla tua domanda:\n\n{{found}}',
      es: 'Aquí es donde los archivos del proyecto se acercan más a tu pregunta:\n\n{{found}}',
      pt: 'É aqui que os ficheiros do projeto mais se aproximam da pergunta:\n\n{{found}}',
    },
  },
  {
    does: 'say',
    unless: 'found',
    words: {
      en: 'I found nothing about this in the project’s files. Perhaps they use other words for it?',
      fr: 'Je n’ai rien trouvé à ce sujet dans les fichiers du projet. Ils le disent peut-être avec d’autres mots ?',
      de: 'Dazu habe ich in den Dateien des Projekts nichts gefunden. Vielleicht steht es dort mit anderen Worten?',
      it: 'Nei file del progetto non ho trovato nulla al riguardo. Forse lo dicono con altre parole?',
      es: 'No he encontrado nada sobre esto en los archivos del proyecto. ¿Quizá lo dicen con otras palabras?',
      pt: 'Não encontrei nada sobre isto nos ficheiros do projeto. Talvez o digam por outras palavras?',
    },
  },
];

const reads: Scenario['reads'] = (request) => ({ question: questionIn(request).slice(0, 1000) });

/** Reads out what the files of the project say. */
export const answerFromFiles: Scenario = {
  name: 'answerFromFiles',
  title: 'Answers from the files of the project',
  suits: (request, held = 0) => held >= ENOUGH && isQuestion(request),
  skill,
  reads,
  steps,
};

/** The last resort for a question, where there are files that could have answered it. */
export const notInFiles: Scenario = {
  name: 'notInFiles',
  title: 'Finds nothing in the files of the project',
  suits: (request, held) => held !== undefined && isQuestion(request),
  skill,
  aside: true,
  reads,
  steps,
};
