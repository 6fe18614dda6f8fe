import type { bridgeError as french } from '../fr/bridgeError.ts';
import { translationOf } from '../dictionary.ts';

export const bridgeError = translationOf<typeof french>()({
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
});
