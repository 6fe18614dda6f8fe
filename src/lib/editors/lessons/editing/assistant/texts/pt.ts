import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonAssistant: {
    assistantFlow: 'O que posso escrever para si?',
    assistantHint: 'Peça, por exemplo, perguntas sobre esta secção ou um texto mais simples.',
    assistantAsk: 'Perguntar ao assistente',
    assistantOffline: 'O assistente não está disponível',
    assistantEmptyReply: 'Feito, sem nada a acrescentar.',
    assistantFailed: '(erro do assistente)',
    send: 'Enviar',
    conversation: 'Abrir a conversa',
    asks: 'O assistente espera a sua resposta na conversa.',
    writing: 'O assistente está a trabalhar…',
  },
});
