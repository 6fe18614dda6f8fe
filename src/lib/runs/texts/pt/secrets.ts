import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/secrets.ts';

export default translationOf<typeof french>()({
  interrupt: {
    secretRequest: 'O agente precisa de credenciais',
    secretRequestSite: 'Estas credenciais ficarão no site',
    secretRequestSiteLink: 'Abrir a página do site',
    secretRequestHost: 'Servem para iniciar sessão em {{host}}.',
    secretRequestValue: 'Valor',
    secretRequestReplace: 'Novo valor',
    secretRequestHint:
      'O valor fica guardado nas suas credenciais e não aparece em parte alguma da conversa. Os seus agentes podem usá-lo.',
    secretRequestSiteHint:
      'O valor fica guardado nas credenciais do site e não aparece em parte alguma da conversa.',
    secretRequestDecline: 'Não dar',
    secretRequestKeep: 'O agente usa o valor que já guardou.',
    secretRequestSave: 'Guarda o valor nas suas credenciais; depois o agente continua.',
    secretRequestSiteSave: 'Guarda o valor nas credenciais do site; depois o agente continua.',
  },
  vault: {
    refusal: {
      nameInvalid:
        'Use maiúsculas, algarismos e «_», sem algarismo no início, por exemplo API_TOKEN.',
      nameReserved: 'O ambiente dos agentes já usa este nome. Escolha outro.',
      valueInvalid: 'Falta o valor.',
      valueTooLarge: 'O valor ultrapassa 32 KiB.',
      exists: 'Já tem credenciais com este nome. Escolha outro.',
      changedMeanwhile:
        'Estas credenciais acabam de ser alteradas noutro lado. Escreva de novo o valor para as substituir.',
      notFound: 'Estas credenciais já não existem.',
      tooMany: 'Atingiu o número máximo de credenciais. Elimine primeiro algumas.',
      vaultUnavailable:
        'De momento não é possível guardar credenciais. Tente novamente dentro de momentos.',
      gitHostInvalid: 'Este nome de servidor Git não é válido.',
      gitHostImmutable: 'O servidor Git das credenciais não pode mudar.',
      gitHostTaken: 'Já há outras credenciais para este servidor Git.',
      siteUnavailable:
        'Ainda não é possível guardar aqui credenciais de sites. Recuse, e o agente continua sem elas.',
      answerNotSent:
        'As credenciais estão guardadas, mas o agente não foi avisado. Guarde o valor mais uma vez.',
      failed: 'Não foi possível enviar. Tente novamente.',
    },
  },
  chat: {
    pastedToken: {
      title: 'Colou credenciais: {{kind}}',
      what: 'Mantenha-as fora da conversa:',
      itemVault: 'O valor fica nas suas credenciais, onde os seus agentes o podem usar.',
      itemMessage: 'A mensagem só tem o nome delas.',
      name: 'Nome das credenciais',
      nameHint: 'Maiúsculas, algarismos e «_».',
      keep: 'Guardar nas credenciais',
      paste: 'Colar mesmo assim',
      kind: {
        apiKey: 'chave de API',
        gitToken: 'token de acesso Git',
        cloudKey: 'chave de acesso à nuvem',
        chatToken: 'token de mensagens',
        paymentKey: 'chave de pagamento',
        webToken: 'token de sessão',
        privateKey: 'chave privada',
      },
    },
  },
});
