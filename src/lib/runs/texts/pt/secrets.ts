import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from '../fr/secrets.ts';

export default translationOf<typeof french>()({
  interrupt: {
    secretRequest: 'O agente precisa de um segredo',
    secretRequestSite: 'Este segredo ficará no site',
    secretRequestSiteLink: 'Abrir a página do site',
    secretRequestHost: 'Serve para entrar em {{host}}.',
    secretRequestValue: 'Valor',
    secretRequestReplace: 'Novo valor',
    secretRequestHint:
      'O valor fica guardado nos segredos e não aparece em parte alguma da conversa. Os agentes podem usá-lo.',
    secretRequestSiteHint:
      'O valor fica guardado nos segredos do site e não aparece em parte alguma da conversa.',
    secretRequestDecline: 'Não dar',
    secretRequestKeep: 'O agente usa o valor já guardado.',
    secretRequestSave: 'Guarda o valor nos segredos; depois o agente continua.',
    secretRequestSiteSave: 'Guarda o valor nos segredos do site; depois o agente continua.',
  },
  vault: {
    refusal: {
      nameInvalid:
        'São aceites maiúsculas, algarismos e «_», sem algarismo no início, por exemplo API_TOKEN.',
      nameReserved: 'O ambiente dos agentes já usa este nome. É preciso outro.',
      valueInvalid: 'Falta o valor.',
      valueTooLarge: 'O valor ultrapassa 32 KiB.',
      exists: 'Já existe um segredo com este nome. É preciso outro.',
      changedMeanwhile:
        'Este segredo acaba de ser alterado noutro lado. Escrever de novo o valor substitui-o.',
      notFound: 'Este segredo já não existe.',
      tooMany: 'Foi atingido o número máximo de segredos. É preciso eliminar um antes.',
      vaultUnavailable:
        'De momento não é possível guardar segredos. Vale a pena tentar daqui a pouco.',
      gitHostInvalid: 'Este nome de servidor Git não é válido.',
      gitHostImmutable: 'O servidor Git de um segredo não pode mudar.',
      gitHostTaken: 'Outro segredo já serve para este servidor Git.',
      siteUnavailable:
        'Ainda não é possível guardar aqui segredos de sites. Recusando, o agente continua sem ele.',
      answerNotSent:
        'O segredo está guardado, mas o agente não foi avisado. É preciso guardar o valor mais uma vez.',
      failed: 'Não foi possível enviar. Vale a pena repetir.',
    },
  },
  chat: {
    pastedToken: {
      title: 'Foi colado um segredo: {{kind}}',
      what: 'Fica fora da conversa:',
      itemVault: 'O valor fica nos segredos, onde os agentes o podem usar.',
      itemMessage: 'A mensagem só tem o nome dele.',
      name: 'Nome do segredo',
      nameHint: 'Maiúsculas, algarismos e «_».',
      keep: 'Guardar como segredo',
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
