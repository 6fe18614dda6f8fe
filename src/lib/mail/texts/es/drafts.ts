import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/drafts.ts';

export default translationOf<typeof french>()({
  activity: {
    draftAlreadyLeft: 'El correo ya ha salido.',
    draftCancel: 'No enviar',
    draftConversation: 'Mensaje original',
    draftDiscarded: 'El borrador está en la papelera.',
    draftFailedTitle: 'Hay un problema con este correo',
    draftFormerAuthor: 'Esta persona ya no está',
    draftLeavesSoon: 'El correo sale en unos segundos.',
    draftLeaving: 'Enviando…',
    draftNeedsRecipient: 'falta la dirección',
    draftOriginalUnread: 'No se ha podido leer el mensaje original.',
    draftRestore: 'Restaurar',
    draftSendingIn: 'Sale en {{n}} s',
    draftSendInterrupted:
      'El envío se ha interrumpido y puede que el correo haya salido. Mira entre los enviados antes de volver a intentarlo.',
    draftSendRefused: 'El servidor de correo ha rechazado este mensaje.',
    draftSendUnavailable: 'No se puede acceder al buzón. El correo no ha salido.',
    draftSent: 'Enviado',
    sendIsOwners: 'Solo puede enviarlo la persona a la que pertenece el borrador: {{owner}}',
  },
  compose: {
    connectMailbox: 'Abrir los ajustes',
    draftSaved: 'Borrador guardado',
    draftSaving: 'Guardando…',
    editingElsewhere: 'Estás escribiendo este correo en una ventana.',
    forwarded: '---------- Mensaje reenviado ----------',
    largeSendConsent:
      'Este buzón aún no puede enviar correos tan grandes. Autorízalo y vuelve a intentarlo.',
    largeSendConsentAction: 'Autorizar correos grandes',
    noMailbox: 'Para escribir correos, conecta primero un buzón.',
    openFailed: 'No se ha podido abrir el editor.',
    originalUnread: 'No se ha podido leer el mensaje original. Tu respuesta saldría sin él.',
    popOut: 'Escribir en una ventana',
    showHere: 'Mostrar aquí',
    wrote: 'El {{when}}, {{who}} escribió:',
    wroteOnce: '{{who}} escribió:',
  },
});
