import type { pastedToken as french } from '../fr/pastedToken.ts';
import { translationOf } from '../dictionary.ts';

export const pastedToken = translationOf<typeof french>()({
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
});
