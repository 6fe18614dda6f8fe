import type { vault as french } from '../fr/vault.ts';
import { translationOf } from '../dictionary.ts';

export const vault = translationOf<typeof french>()({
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
});
