import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/failures.ts';

export default translationOf<typeof french>()({
  chat: {
    runErrorLabel: 'Parou antes do fim.',
    runErrorRelaunch: 'Recomeçar',
    runErrorDetails: 'Ver o que aconteceu',
    unfinishedTurn: 'O agente parou antes de responder.',
    unfinishedTurnBecause: 'O agente parou antes de responder: {{cause}}.',
    unfinishedTurnGathered: 'Tinha reunido {{n}} {{n:elemento|elementos}}.',
    unfinishedTurnFiles: 'Ficheiros conservados: {{files}}.',
    unfinishedTurnAskAgain: 'Pergunte de novo para continuar.',
    endingCause: {
      time_limit: 'o tempo esgotou-se',
      steps_spent: 'eram precisos demasiados passos',
      no_progress: 'já não avançava',
      repeated_failure: 'a mesma ação falhava sempre',
      run_error: 'ocorreu um erro',
      llm_stalled: 'o modelo deixou de responder',
      killed: 'foi interrompido',
    },
    runFailed: 'O agente não conseguiu terminar.',
    actingToolExternal: 'um serviço externo',
    runErrorKind: {
      provider_rate_limited:
        'O modelo está a receber demasiados pedidos. Tente novamente dentro de alguns minutos.',
      memory_cap_exceeded: 'Este trabalho precisava de mais memória do que a que o agente tem.',
      killed: 'O agente foi parado antes de terminar.',
      egress_lost: 'O agente não conseguiu aceder à Internet.',
      thread_store_unavailable: 'Os ficheiros desta conversa estão inacessíveis de momento.',
      conversation_unavailable: 'Esta conversa está inacessível de momento.',
      backend_refused: 'O serviço não conseguiu continuar este trabalho.',
      live_restart_refused: 'O trabalho foi interrompido e não foi possível retomá-lo.',
      thread_history_refused: 'O modelo não conseguiu ler o histórico desta conversa.',
      died_in_acting_call:
        'O agente parou a meio de uma ação ({{tool}}). Verifique o resultado antes de o reiniciar.',
      model_not_allowed: 'A sua conta não inclui este modelo.',
      no_backend_in_residency:
        'Não há nenhum modelo disponível na região onde os seus dados têm de ficar.',
      unknown_instance: 'Este agente já não existe.',
      speech_did_not_end: 'O ditado não terminou, por isso o agente não começou.',
      continuation_not_supported: 'Este modelo não consegue continuar uma resposta já começada.',
      context_too_large: 'Esta conversa é demasiado longa para o modelo. Comece uma nova.',
      device_never_returned: 'O dispositivo em que o agente trabalhava não voltou a ligar-se.',
      lease_expired: 'O dispositivo em que o agente trabalhava deixou de responder.',
      ended_without_answer: 'O agente terminou sem dar uma resposta.',
    },
    artifactNotDelivered: {
      too_large: 'O ficheiro é demasiado grande para ser entregue.',
      unsupported_format: 'Este formato de ficheiro não pode ser entregue.',
      not_found: 'O agente não encontrou o ficheiro que queria entregar.',
      storage_unreachable:
        'O armazenamento de ficheiros não responde, por isso o ficheiro não foi entregue.',
      unknown: 'Não foi possível entregar o ficheiro.',
    },
  },
});
