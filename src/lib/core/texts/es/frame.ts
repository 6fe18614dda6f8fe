import type {
  frameSidebar as frenchFrameSidebar,
  frameNav as frenchFrameNav,
  workspace as frenchWorkspace,
  account as frenchAccount,
} from '../fr/frame.ts';
import { translationOf } from '../dictionary.ts';

export const frameSidebar = translationOf<typeof frenchFrameSidebar>()({
  toggleSidebar: 'Abrir o cerrar el menú',
  expand: 'Desplegar el menú',
  fold: 'Plegar el menú',
  workspaceNav: 'Menú principal',
  account: 'Cuenta de {{name}}',
  threadsAwaiting: '{{n}} {{n:conversación espera|conversaciones esperan}} tu respuesta',
  skipToContent: 'Ir al contenido',
});

export const frameNav = translationOf<typeof frenchFrameNav>()({
  work: 'Trabajo',
  toSee: '{{n}} por ver',
});

export const workspace = translationOf<typeof frenchWorkspace>()({
  switch: 'Espacio de trabajo',
  current: 'Actual',
  personal: 'Personal',
});

export const account = translationOf<typeof frenchAccount>()({
  menu: 'Cuenta',
  offline: 'Sin conexión',
  working: '{{n}} {{n:agente|agentes}} trabajando',
});
