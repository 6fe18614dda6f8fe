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
