import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/failures.ts';

export default translationOf<typeof french>()({
  chat: {
    runErrorLabel: 'Detenido antes de tiempo.',
    runErrorRelaunch: 'Empezar de nuevo',
    runErrorDetails: 'Ver qué ha pasado',
    unfinishedTurn: 'El agente se detuvo antes de responder.',
    unfinishedTurnBecause: 'El agente se detuvo antes de responder: {{cause}}.',
    unfinishedTurnGathered: 'Había reunido {{n}} {{n:elemento|elementos}}.',
    unfinishedTurnFiles: 'Archivos conservados: {{files}}.',
    unfinishedTurnAskAgain: 'Vuelve a preguntar para continuar.',
    endingCause: {
      time_limit: 'se acabó el tiempo',
      steps_spent: 'hacían falta demasiados pasos',
      no_progress: 'ya no avanzaba',
      repeated_failure: 'la misma acción fallaba una y otra vez',
      run_error: 'hubo un error',
      llm_stalled: 'el modelo dejó de responder',
      killed: 'fue interrumpido',
    },
    runFailed: 'El agente no ha podido terminar.',
    actingToolExternal: 'un servicio externo',
    runErrorKind: {
      provider_rate_limited:
        'El modelo recibe demasiadas solicitudes en este momento. Vuelve a intentarlo en unos minutos.',
      memory_cap_exceeded: 'Este trabajo necesitaba más memoria de la que tiene el agente.',
      killed: 'El agente se detuvo antes de terminar.',
      egress_lost: 'El agente no ha podido acceder a Internet.',
      thread_store_unavailable:
        'Los archivos de esta conversación no están accesibles en este momento.',
      conversation_unavailable: 'Esta conversación no está accesible en este momento.',
      backend_refused: 'El servicio no ha podido continuar este trabajo.',
      live_restart_refused: 'El trabajo se interrumpió y no se ha podido reanudar.',
      thread_history_refused: 'El modelo no ha podido leer el historial de esta conversación.',
      died_in_acting_call:
        'El agente se detuvo en medio de una acción ({{tool}}). Comprueba el resultado antes de volver a iniciarlo.',
      model_not_allowed: 'Tu cuenta no incluye este modelo.',
      no_backend_in_residency:
        'No hay ningún modelo disponible en la región donde deben quedarse tus datos.',
      unknown_instance: 'Este agente ya no existe.',
      speech_did_not_end: 'El dictado no terminó, así que el agente no ha empezado.',
      continuation_not_supported: 'Este modelo no puede continuar una respuesta ya empezada.',
      context_too_large: 'Esta conversación es demasiado larga para el modelo. Empieza una nueva.',
      device_never_returned:
        'El dispositivo en el que trabajaba el agente no ha vuelto a conectarse.',
      lease_expired: 'El dispositivo en el que trabajaba el agente ha dejado de responder.',
      ended_without_answer: 'El agente ha terminado sin dar una respuesta.',
    },
    artifactNotDelivered: {
      too_large: 'El archivo es demasiado grande para entregarlo.',
      unsupported_format: 'Este formato de archivo no se puede entregar.',
      not_found: 'El agente no ha encontrado el archivo que quería entregar.',
      storage_unreachable:
        'El almacenamiento de archivos no responde, así que el archivo no se ha entregado.',
      unknown: 'No se ha podido entregar el archivo.',
    },
  },
});
