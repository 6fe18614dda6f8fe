import type { Scenario, Step, Text } from '../../area/scenario.ts';
import { tell } from './rare/staging.ts';
import { research } from './research.ts';

/** The file that the examples of helpers read. */
export const MINUTES = 'minutes.md';

const READS: Text = {
  en: 'Reads the minutes',
  fr: 'Lit le procès-verbal',
  de: 'Liest das Protokoll',
  it: 'Legge il verbale',
  es: 'Lee el acta',
  pt: 'Lê a ata',
};

const read: Step = { does: 'use', tool: 'read', words: READS, with: { path: MINUTES } };

/** Finds out what the minutes say of the date, and tells it before its report. */
const reader: Scenario = {
  name: 'helperReads',
  title: 'Reads the minutes',
  steps: [
    {
      does: 'think',
      words: {
        en: 'I read the minutes from the first meeting to the last, and note every date that they name for the concert.',
        fr: 'Je lis le procès-verbal de la première à la dernière réunion et je relève chaque date annoncée pour le concert.',
        de: 'Ich lese das Protokoll von der ersten bis zur letzten Sitzung und notiere jedes Datum, das für das Konzert genannt wird.',
        it: 'Leggo il verbale dalla prima all’ultima riunione e annoto ogni data indicata per il concerto.',
        es: 'Leo el acta de la primera a la última reunión y anoto cada fecha que se da para el concierto.',
        pt: 'Leio a ata da primeira à última reunião e anoto cada data indicada para o concerto.',
      },
    },
    tell('agent.message_sent', { kind: 'progress', note: '1 / 3' }),
    read,
    {
      does: 'use',
      tool: 'Grep',
      words: {
        en: 'Looks for the dates',
        fr: 'Cherche les dates',
        de: 'Sucht die Daten',
        it: 'Cerca le date',
        es: 'Busca las fechas',
        pt: 'Procura as datas',
      },
      with: {
        keywords: {
          en: 'June',
          fr: 'juin',
          de: 'Juni',
          it: 'giugno',
          es: 'junio',
          pt: 'junho',
        },
      },
    },
    tell('agent.message_sent', {
      kind: 'finding',
      messageId: 'date',
      claim: {
        en: 'The date was moved twice.',
        fr: 'La date a été déplacée deux fois.',
        de: 'Das Datum wurde zweimal verschoben.',
        it: 'La data è stata spostata due volte.',
        es: 'La fecha se cambió dos veces.',
        pt: 'A data foi mudada duas vezes.',
      },
      evidence: `${MINUTES}:5`,
      severity: 'medium',
      verdict: 'confirmed',
    }),
    {
      does: 'report',
      path: '{{report}}',
      title: {
        en: 'The dates in the minutes',
        fr: 'Les dates du procès-verbal',
        de: 'Die Daten im Protokoll',
        it: 'Le date nel verbale',
        es: 'Las fechas del acta',
        pt: 'As datas na ata',
      },
      sources: [],
      sections: [
        {
          title: {
            en: 'What was decided',
            fr: 'Ce qui a été décidé',
            de: 'Was beschlossen wurde',
            it: 'Che cosa è stato deciso',
            es: 'Lo que se decidió',
            pt: 'O que foi decidido',
          },
          text: {
            en: 'The concert was planned for 12 June. It was moved to 19 June because the hall was taken, and then to 26 June because the choir could not come. The last date holds.',
            fr: 'Le concert était prévu le 12 juin. Il a été déplacé au 19 juin parce que la salle était prise, puis au 26 juin parce que la chorale ne pouvait pas venir. La dernière date fait foi.',
            de: 'Das Konzert war für den 12. Juni geplant. Es wurde auf den 19. Juni verschoben, weil der Saal besetzt war, und dann auf den 26. Juni, weil der Chor nicht kommen konnte. Das letzte Datum gilt.',
            it: 'Il concerto era previsto per il 12 giugno. È stato spostato al 19 giugno perché la sala era occupata, poi al 26 giugno perché il coro non poteva venire. Vale l’ultima data.',
            es: 'El concierto estaba previsto para el 12 de junio. Se pasó al 19 de junio porque la sala estaba ocupada, y después al 26 de junio porque el coro no podía venir. Vale la última fecha.',
            pt: 'O concerto estava previsto para 12 de junho. Passou para 19 de junho porque a sala estava ocupada, e depois para 26 de junho porque o coro não podia vir. Vale a última data.',
          },
        },
      ],
    },
  ],
};

/** Looks for sources as an agent does that was asked for them, and reports to another one. */
const researcher: Scenario = {
  name: 'helperResearches',
  title: 'Looks for sources',
  steps: research.steps.flatMap((step): Step[] => {
    if (step.does === 'say') return [];
    return [step.does === 'report' ? { ...step, path: '{{report}}' } : step];
  }),
};

const CALENDAR = 'https://town-hall.example/calendar';

/** Cannot reach what it needs; when it is started again, it goes by what there is. */
const checker: Scenario = {
  name: 'helperChecks',
  title: 'Checks a date',
  steps: [
    tell('agent.message_sent', {
      kind: 'question',
      question: {
        en: 'Which of the dates was announced?',
        fr: 'Laquelle des dates a été annoncée ?',
        de: 'Welches der Daten wurde bekannt gegeben?',
        it: 'Quale delle date è stata annunciata?',
        es: '¿Cuál de las fechas se anunció?',
        pt: 'Qual das datas foi anunciada?',
      },
      answerBy: (at) => at + 60_000,
    }),
    {
      does: 'use',
      tool: 'web_fetch',
      unless: 'again',
      words: {
        en: 'Reads the calendar of the town hall',
        fr: 'Lit l’agenda de la mairie',
        de: 'Liest den Kalender der Gemeinde',
        it: 'Legge il calendario del comune',
        es: 'Lee el calendario del ayuntamiento',
        pt: 'Lê o calendário da câmara municipal',
      },
      with: { urls: [CALENDAR] },
      failure: {
        en: 'The calendar of the town hall can’t be reached.',
        fr: 'L’agenda de la mairie est injoignable.',
        de: 'Der Kalender der Gemeinde ist nicht erreichbar.',
        it: 'Il calendario del comune non è raggiungibile.',
        es: 'No se puede acceder al calendario del ayuntamiento.',
        pt: 'O calendário da câmara municipal está inacessível.',
      },
    },
    read,
    {
      does: 'report',
      path: '{{report}}',
      title: {
        en: 'Is the date free?',
        fr: 'La date est-elle libre ?',
        de: 'Ist das Datum frei?',
        it: 'La data è libera?',
        es: '¿Está libre la fecha?',
        pt: 'A data está livre?',
      },
      sources: [],
      sections: [
        {
          title: {
            en: 'By the minutes',
            fr: 'D’après le procès-verbal',
            de: 'Nach dem Protokoll',
            it: 'Secondo il verbale',
            es: 'Según el acta',
            pt: 'Segundo a ata',
          },
          text: {
            en: 'The calendar of the town hall was out of reach, so this rests on the minutes alone: nothing in them speaks against 26 June. Ask the town hall before the invitations go out.',
            fr: 'L’agenda de la mairie était injoignable, ceci repose donc sur le seul procès-verbal : rien n’y contredit le 26 juin. Demandez à la mairie avant d’envoyer les invitations.',
            de: 'Der Kalender der Gemeinde war nicht erreichbar, das hier stützt sich also allein auf das Protokoll: Darin spricht nichts gegen den 26. Juni. Fragen Sie bei der Gemeinde nach, bevor die Einladungen hinausgehen.',
            it: 'Il calendario del comune non era raggiungibile, quindi mi baso solo sul verbale: nulla vi si oppone al 26 giugno. Chiedi al comune prima di spedire gli inviti.',
            es: 'No se pudo acceder al calendario del ayuntamiento, así que esto se basa solo en el acta: nada en ella se opone al 26 de junio. Pregunta en el ayuntamiento antes de enviar las invitaciones.',
            pt: 'O calendário da câmara municipal estava inacessível, por isso isto assenta só na ata: nada nela se opõe a 26 de junho. Convém perguntar à câmara antes de enviar os convites.',
          },
        },
      ],
    },
  ],
};

const BY_TYPE: Partial<Record<string, Scenario>> = { research: researcher, review: checker };

/** How the helper of an example goes about its task. */
export function helperExample(agentType: string): Scenario {
  return BY_TYPE[agentType] ?? reader;
}

/** Nobody asks for these but agents. */
export const helperExamples: readonly Scenario[] = [reader, researcher, checker];
