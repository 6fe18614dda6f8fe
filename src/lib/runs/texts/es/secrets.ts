import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/secrets.ts';

export default translationOf<typeof french>()({
  interrupt: {
    secretRequest: 'El agente necesita credenciales',
    secretRequestSite: 'Estas credenciales pertenecerán al sitio',
    secretRequestSiteLink: 'Abrir la página del sitio',
    secretRequestHost: 'Sirven para iniciar sesión en {{host}}.',
    secretRequestValue: 'Valor',
    secretRequestReplace: 'Nuevo valor',
    secretRequestHint:
      'El valor se guarda con tus credenciales y no aparece en la conversación. Tus agentes podrán usarlo.',
    secretRequestSiteHint:
      'El valor se guarda con las credenciales del sitio y no aparece en la conversación.',
    secretRequestDecline: 'No darlo',
    secretRequestKeep: 'El agente usa el valor que ya tienes guardado.',
    secretRequestSave: 'Guarda el valor con tus credenciales; después el agente sigue.',
    secretRequestSiteSave:
      'Guarda el valor con las credenciales del sitio; después el agente sigue.',
  },
  chat: {
    pastedToken: {
      title: 'Has pegado credenciales: {{kind}}',
      what: 'Mantenlas fuera de la conversación:',
      itemVault: 'El valor se guarda con tus credenciales, donde tus agentes pueden usarlo.',
      itemMessage: 'En el mensaje solo aparece su nombre.',
      name: 'Nombre de las credenciales',
      nameHint: 'Mayúsculas, cifras y «_».',
      keep: 'Guardar con las credenciales',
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
    },
  },
});
