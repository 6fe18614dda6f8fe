import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/failures.ts';

export default translationOf<typeof french>()({
  bridgeError: {
    network: 'Sin conexión. Comprueba la red y vuelve a intentarlo.',
    unauthorized: 'La sesión ha terminado. Vuelve a iniciarla para continuar.',
    sign_in_failed: 'No se ha podido iniciar sesión. Inténtalo de nuevo.',
    payment_required: 'Tu plan no lo incluye o se ha agotado su presupuesto.',
    forbidden: 'No tienes permiso para hacerlo.',
    not_found: 'Este elemento no existe o ya no existe.',
    gone: 'Este elemento se ha eliminado.',
    conflict: 'Alguien lo ha cambiado entretanto. Revísalo antes de volver a intentarlo.',
    precondition_failed: 'Hay una versión más reciente. Recarga y repite el cambio.',
    rate_limited: 'Demasiadas solicitudes a la vez. Espera un momento.',
    validation: 'Estos datos no se pueden aceptar tal como están.',
    too_long: 'Es demasiado largo. Acórtalo y vuelve a intentarlo.',
    server: 'El servicio ha tenido un problema. Vuelve a intentarlo en un momento.',
    not_configured: 'Esta función todavía no está configurada aquí.',
    no_bridge: 'La aplicación no está conectada al servicio. Recarga la página.',
    unknown: 'No ha funcionado. Inténtalo de nuevo.',
  },
  bridge: {
    blobDigestHeld: 'Este archivo está retenido para su revisión. Vuelve a intentarlo más tarde.',
    blobDigestMismatch: 'El archivo se ha dañado durante el envío. Envíalo otra vez.',
    blobVerifyUnfinished:
      'El archivo todavía se está comprobando. Vuelve a intentarlo en un momento.',
    malformedDataUrl: 'El contenido recibido no se puede leer.',
    manifestUnreadable: 'La descripción de este paquete no se puede leer.',
    manifestNamesNoEntry: 'Este paquete no indica por dónde empezar.',
    noAppOpened: 'Ninguna aplicación ha abierto esta dirección.',
    popupBlocked: 'El navegador ha bloqueado la ventana nueva. Permítela y vuelve a intentarlo.',
    locatorNoRelPath: 'Esta dirección no señala ningún archivo: {{path}}',
  },
  chat: {
    fileOpOutOfWorkspace: 'Esta ruta lleva fuera de los archivos de la conversación.',
    threadAsset: {
      'not-kept-by-the-thread': 'Esta conversación no ha conservado el archivo.',
      'not-addressable-here': 'Este archivo no existe en esta conversación.',
      'not-pushed-yet':
        'El agente todavía no ha entregado este archivo. Vuelve a intentarlo en un momento.',
      'storage-unreachable':
        'El almacenamiento de archivos no responde. Vuelve a intentarlo en un momento.',
    },
    notice: {
      runStartRefusals: {
        'thread-runs-on-owner-device':
          'Los agentes de esta conversación solo trabajan en el dispositivo de su propietario.',
        'device-gone': 'El dispositivo en el que trabajaba esta conversación ya no está conectado.',
      },
    },
  },
  artifacts: { folderGone: 'Esa carpeta ya no existe. Elige otra.' },
  kept: {
    back: 'Tus cambios sin guardar están de nuevo aquí.',
    ownCopy: 'Ya no puedes modificar «{title}». Esta copia es tuya.',
    ownTitle: '{title} (mis cambios)',
  },
  artifactPage: {
    rateLimited: 'Demasiadas solicitudes a la vez. Espera un momento y vuelve a intentarlo.',
  },
});
