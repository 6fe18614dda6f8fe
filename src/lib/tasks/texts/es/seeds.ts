import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/seeds.ts';

export default translationOf<typeof french>()({
  scheduler: {
    seedMailWatchName: 'Correo por leer',
    seedMailWatchObjective:
      'Avísame de los correos nuevos en «{{mailbox}}» que alguien me haya escrito.',
  },
  exampleTask: {
    mailMorning: {
      name: 'El correo de la mañana',
      objective:
        'Resume los correos nuevos de «{{mailbox}}», prepara respuestas a quienes me han escrito y ordena los boletines en las carpetas permitidas.',
    },
    cardsToday: {
      name: 'Las tarjetas del día',
      objective: 'Dime qué tarjetas tocan hoy, por mazo, y cuántos minutos llevan.',
    },
    dayAhead: {
      name: 'El día que empieza',
      objective: 'Dime qué pide el día: tarjetas, pruebas y objetivos, primero lo atrasado.',
    },
    yesterday: {
      name: 'Qué pasó ayer',
      objective: 'Recuérdame las conversaciones de ayer, y los documentos nuevos o cambiados.',
    },
    projectWeek: {
      name: 'La semana de «{{project}}»',
      objective:
        'Resume la semana del proyecto «{{project}}»: sus conversaciones, y sus documentos nuevos o cambiados.',
    },
    goalsWeek: {
      name: 'Cómo van mis objetivos',
      objective: 'Dime cómo voy con cada parte de mis objetivos.',
    },
    missedCards: {
      name: 'Las tarjetas falladas',
      objective:
        'Reúne en un documento las tarjetas que he fallado en los últimos siete días, con sus respuestas.',
    },
    revisionMonth: {
      name: 'Un mes de repaso',
      objective:
        'Compara mis últimos 30 días de repaso con los 30 anteriores: las respuestas, y cuánto he recordado.',
    },
    oldDocuments: {
      name: 'Poner orden',
      objective:
        'Enumera los documentos de mi biblioteca que nadie ha cambiado en tres meses, para guardar algunos.',
    },
    quietProjects: {
      name: 'Los proyectos dormidos',
      objective: 'Dime en qué proyectos no ha pasado nada desde hace un mes.',
    },
    oldFind: {
      name: 'Un hallazgo',
      objective: 'Saca al azar un documento antiguo de mi biblioteca.',
    },
    threeQuestions: {
      name: 'Tres preguntas',
      objective:
        'Pon en un documento tres preguntas de mis tarjetas sacadas al azar, con las respuestas al final.',
    },
    oneThing: {
      name: 'Una sola cosa',
      objective: 'Saca al azar una cosa de mi día, para hacerla ahora.',
    },
    projectNews: {
      name: '¿Novedades en «{{project}}»?',
      objective: 'Avísame de los documentos nuevos o cambiados del proyecto «{{project}}».',
    },
    quietDecks: {
      name: 'Los mazos olvidados',
      objective:
        'Avísame de los mazos con tarjetas pendientes que no repaso desde hace dos semanas.',
    },
    lateSteps: {
      name: 'Los pasos atrasados',
      objective: 'Avísame de los pasos de mis objetivos cuya fecha ha pasado.',
    },
  },
});
