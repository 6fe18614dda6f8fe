import type { Skill } from '../area/skill.ts';

export const answerFromFilesSkill: Skill = {
  id: 'answerFromFiles',
  domain: 'ingestion',
  version: '1.0',
  name: {
    fr: 'Réponses tirées des fichiers d’un projet',
    en: 'Answers from a project’s files',
    de: 'Antworten aus den Dateien eines Projekts',
    it: 'Risposte dai file di un progetto',
    es: 'Respuestas a partir de los archivos de un proyecto',
    pt: 'Respostas a partir dos ficheiros de um projeto',
  },
  description: {
    fr: 'Cherche la réponse dans les fichiers du projet et cite le passage où elle se trouve.',
    en: 'Looks for the answer in the project’s files, and cites the passage where it stands.',
    de: 'Sucht die Antwort in den Dateien des Projekts und zitiert die Stelle, an der sie steht.',
    it: 'Cerca la risposta nei file del progetto e cita il passo in cui si trova.',
    es: 'Busca la respuesta en los archivos del proyecto y cita el pasaje donde está.',
    pt: 'Procura a resposta nos ficheiros do projeto e cita a passagem onde se encontra.',
  },
  use: {
    fr: 'Quand vous posez une question dans un projet qui a des fichiers.',
    en: 'For questions in a project that has files.',
    de: 'Wenn Sie in einem Projekt mit Dateien eine Frage stellen.',
    it: 'Quando fai una domanda in un progetto che ha dei file.',
    es: 'Cuando haces una pregunta en un proyecto que tiene archivos.',
    pt: 'Quando se faz uma pergunta num projeto que tem ficheiros.',
  },
  tools: ['knowledge_base_search'],
  text: `1. Search the files of the project before you answer. Ask in the words that the files may use; when little is found, try once more with others.
2. Answer only what the passages say, in one or two sentences, and cite each file with its link.
3. Quote word for word where the wording matters: dates, amounts, rules.
4. Where files contradict each other, show both, and which one is newer.
5. When the files do not answer the question, say so first. What you know from elsewhere comes after that, and is marked as such.`,
};
