import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/drafts.ts';

export default translationOf<typeof french>()({
  activity: {
    draftAlreadyLeft: 'O e-mail já seguiu.',
    draftCancel: 'Não enviar',
    draftConversation: 'Mensagem original',
    draftDiscarded: 'O rascunho está no lixo.',
    draftFailedTitle: 'Há um problema com este e-mail',
    draftFormerAuthor: 'Esta pessoa já saiu',
    draftLeavesSoon: 'O e-mail segue dentro de alguns segundos.',
    draftLeaving: 'A enviar…',
    draftNeedsRecipient: 'falta o endereço',
    draftOriginalUnread: 'Não foi possível ler a mensagem original.',
    draftRestore: 'Restaurar',
    draftSendingIn: 'Segue dentro de {{n}} s',
    draftSendInterrupted:
      'O envio foi interrompido e o e-mail pode ter seguido. Veja entre os enviados antes de tentar novamente.',
    draftSendRefused: 'O servidor de correio recusou este e-mail.',
    draftSendUnavailable: 'Não é possível aceder à caixa de correio. O e-mail não seguiu.',
    draftSent: 'Enviado',
    sendIsOwners: 'Só a pessoa a quem o rascunho pertence o pode enviar: {{owner}}',
  },
  compose: {
    connectMailbox: 'Abrir as definições',
    draftSaved: 'Rascunho guardado',
    draftSaving: 'A guardar…',
    editingElsewhere: 'Está a escrever este e-mail numa janela.',
    forwarded: '---------- Mensagem reencaminhada ----------',
    largeSendConsent:
      'Esta caixa de correio ainda não pode enviar e-mails tão grandes. Autorize-o e tente novamente.',
    largeSendConsentAction: 'Autorizar e-mails grandes',
    noMailbox: 'Para escrever e-mails, ligue primeiro uma caixa de correio.',
    openFailed: 'Não foi possível abrir o editor.',
    originalUnread: 'Não foi possível ler a mensagem original. A sua resposta seguiria sem ela.',
    popOut: 'Escrever numa janela',
    showHere: 'Mostrar aqui',
    wrote: 'Em {{when}}, {{who}} escreveu:',
    wroteOnce: '{{who}} escreveu:',
  },
});
