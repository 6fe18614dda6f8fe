import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/frame.ts';

export default translationOf<typeof french>()({
  sidebar: {
    toggleSidebar: 'Abrir ou fechar o menu',
    expand: 'Expandir o menu',
    fold: 'Recolher o menu',
    workspaceNav: 'Menu principal',
    account: 'Conta de {{name}}',
    threadsAwaiting: '{{n}} {{n:conversa espera|conversas esperam}} a sua resposta',
    skipToContent: 'Ir para o conteúdo',
  },
  account: {
    menu: 'Conta',
    offline: 'Sem ligação',
    working: '{{n}} {{n:agente|agentes}} a trabalhar',
  },
  workspace: { switch: 'Espaço de trabalho', current: 'Atual', personal: 'Pessoal' },
  nav: {
    pageActions: 'Ações da página',
    logoutConfirmTitle: 'Terminar sessão?',
    logoutConfirmBody: 'As conversas ficam guardadas e os agentes continuam a trabalhar.',
    logoutLosesChanges: 'As alterações que não guardou perdem-se.',
    logoutConfirmAction: 'Terminar sessão',
  },
  chat: { viewDetailed: 'Mostrar cada passo', viewSimple: 'Resumir os passos' },
  threadDetails: { title: 'Detalhes' },
  settings: {
    switchToDark: 'Mudar para o tema escuro',
    switchToLight: 'Mudar para o tema claro',
    theme: 'Tema',
    themeLight: 'Claro',
    themeSystem: 'Sistema',
    themeDark: 'Escuro',
    language: 'Idioma',
    settingWrite: { failed: 'Não foi possível guardar a alteração. Tente novamente.' },
  },
  palette: {
    title: 'Pesquisar em tudo',
    placeholder: 'Uma conversa, uma página, uma ação…',
    hint: 'Escreva algumas letras.',
    nothing: 'Sem resultados',
    conversation: 'Conversa',
    groups: {
      act: 'Ações',
      patient: 'Pacientes',
      tariff: 'Posições tarifárias',
      artifact: 'Documentos',
      go: 'Ir para',
    },
  },
  toasts: { restoredVersion: 'Versão {{version}} reposta', changeApplied: 'Alteração aplicada' },
  notifications: { label: 'Notificações', open: 'Abrir' },
});
