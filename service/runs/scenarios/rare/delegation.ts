import type { Scenario } from '../../../area/scenario.ts';
import { MINUTES } from '../helpers.ts';
import { tell } from './staging.ts';

const ASSISTANT = '{{run}}-assistant';

/** Has three helpers at once, of which one fails at first, and hands over to an assistant. */
export const delegation: Scenario = {
  name: 'delegation',
  title: 'Agents that help an agent',
  steps: [
    {
      does: 'use',
      tool: 'write',
      words: {
        en: 'Puts the minutes together',
        fr: 'Réunit les procès-verbaux',
        de: 'Stellt die Protokolle zusammen',
        it: 'Riunisce i verbali',
        es: 'Reúne las actas',
        pt: 'Junta as atas',
      },
      with: {
        path: MINUTES,
        text: {
          en: '# Minutes\n\n- 3 May: the concert is on 12 June.\n- 10 May: the hall is taken. The concert moves to 19 June.\n- 17 May: the choir cannot come. It moves to 26 June.\n',
          fr: '# Procès-verbal\n\n- 3 mai : le concert a lieu le 12 juin.\n- 10 mai : la salle est prise. Le concert passe au 19 juin.\n- 17 mai : la chorale ne peut pas venir. Il passe au 26 juin.\n',
          de: '# Protokoll\n\n- 3. Mai: Das Konzert ist am 12. Juni.\n- 10. Mai: Der Saal ist besetzt. Das Konzert kommt auf den 19. Juni.\n- 17. Mai: Der Chor kann nicht kommen. Es kommt auf den 26. Juni.\n',
          it: '# Verbale\n\n- 3 maggio: il concerto è il 12 giugno.\n- 10 maggio: la sala è occupata. Il concerto passa al 19 giugno.\n- 17 maggio: il coro non può venire. Passa al 26 giugno.\n',
          es: '# Acta\n\n- 3 de mayo: el concierto es el 12 de junio.\n- 10 de mayo: la sala está ocupada. El concierto pasa al 19 de junio.\n- 17 de mayo: el coro no puede venir. Pasa al 26 de junio.\n',
          pt: '# Ata\n\n- 3 de maio: o concerto é a 12 de junho.\n- 10 de maio: a sala está ocupada. O concerto passa para 19 de junho.\n- 17 de maio: o coro não pode vir. Passa para 26 de junho.\n',
        },
      },
    },
    tell('injection.received', { messageId: '{{run}}-hint' }),
    tell('injection.prioritized', { messageId: '{{run}}-hint' }),
    {
      does: 'use',
      tool: 'agent',
      words: {
        en: 'Has three agents look into it',
        fr: 'Confie la question à trois agents',
        de: 'Lässt drei Agenten nachsehen',
        it: 'Affida la questione a tre agenti',
        es: 'Encarga la cuestión a tres agentes',
        pt: 'Entrega a questão a três agentes',
      },
      with: {
        agents: [
          {
            agentType: 'explore',
            title: {
              en: 'Read the minutes',
              fr: 'Lire le procès-verbal',
              de: 'Protokoll lesen',
              it: 'Leggere il verbale',
              es: 'Leer el acta',
              pt: 'Ler a ata',
            },
            prompt: {
              en: `Find out from ${MINUTES} when the concert is, and how often it was moved.`,
              fr: `Trouve dans ${MINUTES} quand a lieu le concert et combien de fois il a été déplacé.`,
              de: `Finde in ${MINUTES} heraus, wann das Konzert ist und wie oft es verschoben wurde.`,
              it: `Scopri da ${MINUTES} quando è il concerto e quante volte è stato spostato.`,
              es: `Averigua en ${MINUTES} cuándo es el concierto y cuántas veces se cambió.`,
              pt: `Descobre em ${MINUTES} quando é o concerto e quantas vezes foi mudado.`,
            },
          },
          {
            agentType: 'research',
            title: {
              en: 'Look for sources',
              fr: 'Chercher des sources',
              de: 'Quellen suchen',
              it: 'Cercare fonti',
              es: 'Buscar fuentes',
              pt: 'Procurar fontes',
            },
            prompt: {
              en: 'rehearsing for a concert',
              fr: 'les répétitions d’un concert',
              de: 'Proben für ein Konzert',
              it: 'le prove di un concerto',
              es: 'los ensayos de un concierto',
              pt: 'os ensaios de um concerto',
            },
          },
          {
            agentType: 'review',
            title: {
              en: 'Check the date',
              fr: 'Vérifier la date',
              de: 'Datum prüfen',
              it: 'Controllare la data',
              es: 'Comprobar la fecha',
              pt: 'Verificar a data',
            },
            prompt: {
              en: 'Find out whether the last date is free in the calendar of the town hall.',
              fr: 'Vérifie si la dernière date est libre dans l’agenda de la mairie.',
              de: 'Prüfe, ob das letzte Datum im Kalender der Gemeinde frei ist.',
              it: 'Controlla se l’ultima data è libera nel calendario del comune.',
              es: 'Comprueba si la última fecha está libre en el calendario del ayuntamiento.',
              pt: 'Verifica se a última data está livre no calendário da câmara municipal.',
            },
          },
        ],
      },
    },
    tell('injection.routed', { messageId: '{{run}}-hint', taskId: ASSISTANT }),
    tell('injection.acknowledged', { messageId: '{{run}}-hint' }),
    tell('task.launched', {
      taskId: ASSISTANT,
      stepId: '{{run}}-handoff',
      agentType: 'assistant',
      handoff: { role: 'secretary' },
    }),
    tell('task.notification_ready', { taskId: ASSISTANT, status: 'completed' }),
    {
      does: 'say',
      when: 'reports',
      words: {
        en: 'The agents that helped me have ended. They reported:\n\n{{reports}}\n\nOne that could not finish can be started again.',
        fr: 'Les agents qui m’ont aidé ont terminé. Leurs rapports :\n\n{{reports}}\n\nCelui qui n’a pas pu finir peut être relancé.',
        de: 'Die Agenten, die mir geholfen haben, sind fertig. Ihre Berichte:\n\n{{reports}}\n\nWer nicht fertig wurde, lässt sich noch einmal starten.',
        it: 'Gli agenti che mi hanno aiutato hanno finito. I loro rapporti:\n\n{{reports}}\n\nChi non è riuscito a finire può ripartire.',
        es: 'Los agentes que me ayudaron han terminado. Sus informes:\n\n{{reports}}\n\nEl que no pudo acabar se puede volver a iniciar.',
        pt: 'Os agentes que me ajudaram terminaram. Os seus relatórios:\n\n{{reports}}\n\nO que não conseguiu acabar pode ser iniciado de novo.',
      },
    },
    {
      does: 'say',
      unless: 'reports',
      words: {
        en: 'None of the agents that helped me has reported. Each can be started again.',
        fr: 'Aucun des agents qui m’ont aidé n’a remis de rapport. Chacun peut être relancé.',
        de: 'Keiner der Agenten, die mir geholfen haben, hat berichtet. Jeder lässt sich noch einmal starten.',
        it: 'Nessuno degli agenti che mi hanno aiutato ha consegnato un rapporto. Ognuno può ripartire.',
        es: 'Ninguno de los agentes que me ayudaron ha entregado un informe. Cada uno se puede volver a iniciar.',
        pt: 'Nenhum dos agentes que me ajudaram entregou um relatório. Cada um pode ser iniciado de novo.',
      },
    },
  ],
};
