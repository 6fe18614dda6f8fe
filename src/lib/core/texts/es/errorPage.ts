import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/errorPage.ts';

export default translationOf<typeof french>()({
  errorPage: {
    retry: 'Reintentar',
    back: 'Volver a las conversaciones',
    backToActivity: 'Volver a la actividad',
    backToArtifacts: 'Volver a mis documentos',
    backToCampaigns: 'Volver a las campañas',
    backToCheckpoints: 'Volver a los controles',
    backToKnowledge: 'Volver a las bases de conocimiento',
    backToMemory: 'Volver a la memoria',
    backToPatients: 'Volver a los pacientes',
    backToPrograms: 'Volver a los programas',
    backToProjects: 'Volver a los proyectos',
    backToRevision: 'Volver al repaso',
    backToSites: 'Volver a los sitios',
    backToThread: 'Volver a la conversación',
    missingTitle: 'Esta página no existe',
    missingBody: 'Puede que la dirección esté incompleta o que la página se haya movido.',
    brokenTitle: 'No se ha podido abrir esta página',
    brokenBody: 'El fallo es nuestro. Lo que has guardado no se ve afectado.',
    rateLimitedTitle: 'Demasiadas solicitudes a la vez',
    rateLimitedBody: 'Espera un momento y vuelve a intentarlo.',
    rateLimitedBodyWithWait: 'Vuelve a intentarlo en {{seconds}} {{seconds:segundo|segundos}}.',
    unavailableTitle: 'Esta página no está disponible en este momento',
    threadUnavailableTitle: 'Esta conversación no está disponible en este momento',
    unavailableBody:
      'El servicio no responde. Tus datos están a salvo; vuelve a intentarlo en un momento.',
  },
});
