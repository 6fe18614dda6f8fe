import type {
  frameSidebar as frenchFrameSidebar,
  frameNav as frenchFrameNav,
  workspace as frenchWorkspace,
  account as frenchAccount,
} from '../fr/frame.ts';
import { translationOf } from '../dictionary.ts';

export const frameSidebar = translationOf<typeof frenchFrameSidebar>()({
  toggleSidebar: 'Abrir ou fechar o menu',
  expand: 'Expandir o menu',
  fold: 'Recolher o menu',
  workspaceNav: 'Menu principal',
  account: 'Conta de {{name}}',
  threadsAwaiting: '{{n}} {{n:conversa espera|conversas esperam}} uma resposta',
  skipToContent: 'Ir para o conteúdo',
});

export const frameNav = translationOf<typeof frenchFrameNav>()({
  work: 'Trabalho',
  toSee: '{{n}} para ver',
});

export const workspace = translationOf<typeof frenchWorkspace>()({
  switch: 'Espaço de trabalho',
  current: 'Atual',
  personal: 'Pessoal',
});

export const account = translationOf<typeof frenchAccount>()({
  menu: 'Conta',
  offline: 'Sem ligação',
  working: '{{n}} {{n:agente|agentes}} a trabalhar',
});
