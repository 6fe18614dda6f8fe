import type { Scenario } from '../../area/scenario.ts';
import { readDatedWords } from './datedWords.ts';

/** Notes a date that the person names. */
export const keepDate: Scenario = {
  name: 'keepDate',
  title: 'Notes a date among those of the project',
  suits: (request) => !request.asks && readDatedWords(request) !== undefined,
  reads: (request) => readDatedWords(request) ?? {},
  aside: true,
  steps: [
    {
      does: 'use',
      when: 'event',
      tool: 'note_date',
      keeps: 'noted',
      words: {
        en: 'Notes the date',
        fr: 'Note la date',
        de: 'Notiert den Termin',
        it: 'Annota la data',
        es: 'Anota la fecha',
        pt: 'Anota a data',
      },
      with: { title: '{{event}}', day: '{{day}}', time: '{{time}}' },
    },
    {
      does: 'say',
      when: 'noted',
      words: {
        en: 'I’ve noted it among the dates of this project: **{{event}}**, {{when}}.',
        fr: 'C’est noté parmi les dates de ce projet : **{{event}}**, {{when}}.',
        de: 'Ich habe es bei den Terminen dieses Projekts notiert: **{{event}}**, {{when}}.',
        it: 'L’ho annotato tra le date di questo progetto: **{{event}}**, {{when}}.',
        es: 'Lo he anotado entre las fechas de este proyecto: **{{event}}**, {{when}}.',
        pt: 'Ficou anotado nas datas deste projeto: **{{event}}**, {{when}}.',
      },
    },
    {
      does: 'say',
      when: 'event',
      unless: 'noted',
      words: {
        en: 'Dates belong to a project, and this conversation is in none. Start one in a project and tell me there: I’ll note it.',
        fr: 'Les dates appartiennent à un projet, et cette conversation n’est dans aucun. Commencez-en une dans un projet et dites-le-moi là : je la noterai.',
        de: 'Termine gehören zu einem Projekt, und diese Unterhaltung ist in keinem. Beginnen Sie eine in einem Projekt und sagen Sie es mir dort: Dann notiere ich ihn.',
        it: 'Le date appartengono a un progetto, e questa conversazione non è in nessuno. Iniziane una in un progetto e dimmelo lì: la annoterò.',
        es: 'Las fechas pertenecen a un proyecto, y esta conversación no está en ninguno. Empieza una en un proyecto y dímelo allí: la anotaré.',
        pt: 'As datas pertencem a um projeto, e esta conversa não está em nenhum. Comece uma num projeto e diga-me lá: eu anoto.',
      },
    },
    {
      does: 'say',
      unless: 'event',
      words: {
        en: 'Tell me what takes place and when, such as “The parents’ evening is on 12 May at seven”.',
        fr: 'Dites-moi ce qui a lieu et quand, par exemple « La réunion des parents est le 12 mai à 19 h ».',
        de: 'Sagen Sie mir, was wann stattfindet, zum Beispiel: «Der Elternabend ist am 12. Mai um 19 Uhr».',
        it: 'Dimmi che cosa si tiene e quando, per esempio «La riunione dei genitori è il 12 maggio alle 19».',
        es: 'Dime qué tiene lugar y cuándo, por ejemplo: «La reunión de padres es el 12 de mayo a las 19».',
        pt: 'Diga-me o que se realiza e quando, por exemplo: «A reunião de pais é no dia 12 de maio às 19 h».',
      },
    },
  ],
};
