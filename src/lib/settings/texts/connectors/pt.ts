/*
 * Supplies the Portuguese wording for connecting tool servers, showing how they are doing and
 * explaining why one was refused. It follows the French texts key by key, and translationOf
 * receives their type first and the Portuguese object second. The two calls are separate because
 * TypeScript can’t take one type argument by hand and infer another in the same call.
 */
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

/**
 * The wording is European Portuguese and formal: “palavra-passe”, “os seus agentes”, “Verifique”.
 * The pair of dialogs differs in what it promises about the key: keyHint in write says that nobody
 * can read it again, and text in leave says that disconnecting erases it. Both sentences describe
 * behaviour, so they have to change along with it. The insecure refusal names the one exception to
 * https, a server in the person’s own network, and the insecure state is its counterpart once that
 * no longer holds.
 */
export default translationOf<typeof french>()({
  connectors: {
    search: 'Procurar nas ligações',
    noMatch: 'Nada corresponde a «{{query}}».',
    server: {
      offer: 'Uma ferramenta sua',
      about: 'Um servidor que fala MCP, pelo seu endereço',
      connect: 'Ligar uma ferramenta',
      tools: '{{n}} {{n:ferramenta|ferramentas}}',
      state: {
        connected: 'Ligada',
        unreachable: 'Não responde',
        keyRefused: 'Chave recusada',
        insecure: 'Já não está na sua rede',
        noTools: 'Já não tem ferramentas',
      },
      otherKey: 'Mudar a chave',
      disconnect: 'Desligar',
      write: {
        newTitle: 'Ligar uma ferramenta',
        keyTitle: 'Mudar a chave de {{name}}',
        text: 'Os seus agentes usam-na quando precisam, e perguntam-lhe antes de cada chamada.',
        close: 'Fechar',
        cancel: 'Cancelar',
        address: 'Endereço',
        addressHint: 'Tal como o servidor o indica, muitas vezes com «/mcp» no fim.',
        key: 'Chave',
        keyHint: 'Só se o servidor pedir uma. Ninguém poderá voltar a lê-la.',
        submit: 'Ligar',
      },
      leave: {
        title: 'Desligar {{name}}?',
        text: 'Os seus agentes deixam de a usar e a chave é apagada. Poderá ligá-la de novo.',
        close: 'Fechar',
        keep: 'Mantê-la',
        confirm: 'Desligar',
      },
      refusal: {
        address:
          'Não é o endereço de um servidor. Começa por https://, e uma palavra-passe não deve estar nele.',
        insecure:
          'Sem https, outros poderiam ler pelo caminho. Só um servidor da sua própria rede o dispensa.',
        key: 'Esta chave contém caracteres que nenhuma chave tem.',
        keyRefused: 'O servidor recusa o acesso. Verifique a chave.',
        unreachable:
          'Ninguém responde neste endereço. Verifique-o, e se o servidor está a funcionar.',
        noTools:
          'Um servidor responde, mas não com ferramentas. Talvez o endereço esteja incompleto.',
        tooMany: 'Ligou tantas ferramentas quantas é possível. Desligue primeiro algumas.',
        failed: 'Não funcionou. Tente novamente.',
      },
    },
  },
});
