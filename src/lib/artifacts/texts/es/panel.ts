import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/panel.ts';

export default translationOf<typeof french>()({
  common: { artifacts: 'Documentos' },
  artifactPage: {
    backToList: 'Volver a los documentos',
    filterByProject: 'Ver los documentos de este proyecto',
    chatWithAgent: 'Hablarlo con el agente',
    loadingArtifact: 'Abriendo…',
    rateLimitedIn:
      'Demasiadas peticiones a la vez. Inténtalo de nuevo en {{n}} {{n:segundo|segundos}}.',
    unreachable:
      'Ahora no se puede abrir este documento. Comprueba la conexión e inténtalo de nuevo.',
  },
  artifactPanel: {
    slideN: 'Diapositiva {{n}}',
    ofTotal: 'de {{total}}',
    writing: 'El agente está escribiendo',
    editDocument: 'Editar el texto',
    empty: 'Este documento aún no tiene texto.',
    newerVersion: 'Hay una versión más reciente. Aparecerá en cuanto se guarden tus cambios.',
    resize: 'Ancho del panel',
    reviewPanes: 'Revisión',
    changes: 'Cambios',
    currentVersion: 'actual',
    versionBeingWritten: 'escribiéndose',
    versionUnfinished: 'sin terminar',
    versionByAgent: 'Agente',
    versionByMe: 'Tú',
    showVersion: 'Mostrar',
    versionShown: 'Esta versión ya se muestra',
    restoreVersion: 'Restaurar',
    promoteVersion: 'Convertir la versión {{from}} en la versión {{to}}',
    versionsNotShownYet: 'Por ahora estas versiones no se pueden mostrar.',
    versionMoved:
      'Entretanto se ha guardado una versión más reciente. Mírala antes de restaurar esta.',
    versionReadOnly: 'Puedes leerla, pero no cambiarla.',
    versionOfBeforeAgent: 'Versión del {{when}}, antes de que el agente la cambiara.',
    versionOfByAgent: 'Versión del {{when}}, escrita por el agente.',
    versionOfBy: 'Versión del {{when}}, de {{who}}.',
    versionOf: 'Versión del {{when}}.',
    versionRestore: 'Restaurar esta versión',
    versionRestored: 'Versión restaurada',
    versionRestoreFailed: 'No se ha podido restaurar la versión.',
    undo: 'Deshacer',
  },
  unfinishedArtefact: {
    interruptedNotice: 'El agente se detuvo antes del final. Lo escrito se conserva.',
    waitingNotice: 'El agente espera tu respuesta para continuar.',
    openThread: 'Abrir la conversación',
  },
});
