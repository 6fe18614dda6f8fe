import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/panel.ts';

export default translationOf<typeof french>()({
  common: { artifacts: 'Documentos' },
  artifactPage: {
    backToList: 'Voltar aos documentos',
    filterByProject: 'Ver os documentos deste projeto',
    chatWithAgent: 'Falar disto com o agente',
    loadingArtifact: 'A abrir…',
    rateLimitedIn:
      'Demasiados pedidos ao mesmo tempo. Convém tentar de novo dentro de {{n}} {{n:segundo|segundos}}.',
    unreachable:
      'De momento, não é possível abrir este documento. Convém verificar a ligação e tentar de novo.',
  },
  artifactPanel: {
    slideN: 'Diapositivo {{n}}',
    ofTotal: 'de {{total}}',
    writing: 'O agente está a escrever',
    editDocument: 'Editar o texto',
    empty: 'Este documento ainda não tem texto.',
    newerVersion: 'Há uma versão mais recente. Aparece assim que as alterações forem guardadas.',
    resize: 'Largura do painel',
    reviewPanes: 'Revisão',
    changes: 'Alterações',
    currentVersion: 'atual',
    versionBeingWritten: 'a ser escrita',
    versionUnfinished: 'inacabada',
    versionByAgent: 'Agente',
    versionByMe: 'Eu',
    showVersion: 'Mostrar',
    versionShown: 'Esta versão já está à vista',
    restoreVersion: 'Repor',
    promoteVersion: 'Fazer da versão {{from}} a versão {{to}}',
    versionsNotShownYet: 'De momento, não é possível mostrar estas versões.',
    versionMoved:
      'Entretanto foi guardada uma versão mais recente. Convém vê-la antes de repor esta.',
    versionReadOnly: 'Pode ser lida, mas não alterada.',
    versionOfBeforeAgent: 'Versão de {{when}}, antes de o agente a alterar.',
    versionOfByAgent: 'Versão de {{when}}, escrita pelo agente.',
    versionOfBy: 'Versão de {{when}}, de {{who}}.',
    versionOf: 'Versão de {{when}}.',
    versionRestore: 'Repor esta versão',
    versionRestored: 'Versão reposta',
    versionRestoreFailed: 'Não foi possível repor a versão.',
    undo: 'Anular',
  },
  unfinishedArtefact: {
    interruptedNotice: 'O agente parou antes do fim. O que está escrito fica.',
    waitingNotice: 'O agente espera a resposta para continuar.',
    openThread: 'Abrir a conversa',
  },
});
