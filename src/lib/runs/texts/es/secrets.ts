import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from '../fr/secrets.ts';

export default translationOf<typeof french>()({
  interrupt: {
    secretRequest: 'El agente necesita un secreto',
    secretRequestSite: 'Este secreto pertenecerá al sitio',
    secretRequestSiteLink: 'Abrir la página del sitio',
    secretRequestHost: 'Sirve para iniciar sesión en {{host}}.',
    secretRequestValue: 'Valor',
    secretRequestReplace: 'Nuevo valor',
    secretRequestHint:
      'El valor se guarda con tus secretos y no aparece en la conversación. Tus agentes podrán usarlo.',
    secretRequestSiteHint:
      'El valor se guarda con los secretos del sitio y no aparece en la conversación.',
    secretRequestDecline: 'No darlo',
    secretRequestKeep: 'El agente usa el valor que ya tienes guardado.',
    secretRequestSave: 'Guarda el valor con tus secretos; después el agente sigue.',
    secretRequestSiteSave: 'Guarda el valor con los secretos del sitio; después el agente sigue.',
  },
  vault: {
    refusal: {
      nameInvalid:
        'Usa mayúsculas, cifras y «_», sin una cifra al principio, por ejemplo API_TOKEN.',
      nameReserved: 'El entorno de los agentes ya usa este nombre. Elige otro.',
      valueInvalid: 'Falta el valor.',
      valueTooLarge: 'El valor supera los 32 KiB.',
      exists: 'Ya tienes un secreto con este nombre. Elige otro.',
      changedMeanwhile:
        'Este secreto se acaba de cambiar en otro sitio. Escribe de nuevo el valor para sustituirlo.',
      notFound: 'Este secreto ya no existe.',
      tooMany: 'Has alcanzado el máximo de secretos. Elimina uno antes.',
      vaultUnavailable: 'Ahora no se pueden guardar secretos. Inténtalo de nuevo en un momento.',
      gitHostInvalid: 'Este nombre de servidor Git no es válido.',
      gitHostImmutable: 'El servidor Git de un secreto no puede cambiar.',
      gitHostTaken: 'Otro secreto ya se usa para este servidor Git.',
      siteUnavailable:
        'Aquí aún no se pueden guardar secretos de sitios. Recházalo y el agente seguirá sin él.',
      answerNotSent:
        'El secreto está guardado, pero no se ha avisado al agente. Guarda el valor otra vez.',
      failed: 'No se ha podido enviar. Inténtalo de nuevo.',
    },
  },
  chat: {
    pastedToken: {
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
    },
  },
});
