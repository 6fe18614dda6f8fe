import type { bridge as french } from '../fr/bridge.ts';
import { translationOf } from '../dictionary.ts';

export const bridge = translationOf<typeof french>()({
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
});
