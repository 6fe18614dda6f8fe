import type { pastedToken as french } from '../fr/pastedToken.ts';
import { translationOf } from '../dictionary.ts';

export const pastedToken = translationOf<typeof french>()({
  title: 'Has pegado un secreto: {{kind}}',
  what: 'Mantenlo fuera de la conversación:',
  itemVault: 'El valor se guarda con tus secretos, donde tus agentes pueden usarlo.',
  itemMessage: 'En el mensaje solo aparece su nombre.',
  name: 'Nombre del secreto',
  nameHint: 'Mayúsculas, cifras y «_».',
  keep: 'Guardar como secreto',
  paste: 'Pegar de todos modos',
  kind: {
    apiKey: 'clave de API',
    gitToken: 'token de acceso de Git',
    cloudKey: 'clave de acceso a la nube',
    chatToken: 'token de mensajería',
    paymentKey: 'clave de pago',
    webToken: 'token de sesión',
    privateKey: 'clave privada',
  },
});
