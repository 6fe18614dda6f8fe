import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/frame.ts';

export default translationOf<typeof french>()({
  sidebar: {
    toggleSidebar: 'Abrir o cerrar el menú',
    expand: 'Desplegar el menú',
    fold: 'Plegar el menú',
    workspaceNav: 'Menú principal',
    account: 'Cuenta de {{name}}',
    threadsAwaiting: '{{n}} {{n:conversación espera|conversaciones esperan}} tu respuesta',
    skipToContent: 'Ir al contenido',
  },
  account: {
    menu: 'Cuenta',
    offline: 'Sin conexión',
    working: '{{n}} {{n:agente|agentes}} trabajando',
  },
  workspace: { switch: 'Espacio de trabajo', current: 'Actual', personal: 'Personal' },
  nav: {
    pageActions: 'Acciones de la página',
    logoutConfirmTitle: '¿Cerrar sesión?',
    logoutConfirmBody: 'Tus conversaciones se conservan y los agentes siguen trabajando.',
    logoutLosesChanges: 'Los cambios que no has guardado se perderán.',
    logoutConfirmAction: 'Cerrar sesión',
  },
  chat: { viewDetailed: 'Mostrar cada paso', viewSimple: 'Resumir los pasos' },
  threadDetails: { title: 'Detalles' },
  settings: {
    switchToDark: 'Cambiar al tema oscuro',
    switchToLight: 'Cambiar al tema claro',
    theme: 'Tema',
    themeLight: 'Claro',
    themeSystem: 'Sistema',
    themeDark: 'Oscuro',
    language: 'Idioma',
    settingWrite: { failed: 'No se ha podido guardar el cambio. Inténtalo de nuevo.' },
  },
  palette: {
    title: 'Buscar en todo',
    placeholder: 'Una conversación, una página, una acción…',
    hint: 'Escribe unas letras.',
    nothing: 'Sin resultados',
    conversation: 'Conversación',
    groups: {
      act: 'Acciones',
      patient: 'Pacientes',
      tariff: 'Posiciones tarifarias',
      artifact: 'Documentos',
      go: 'Ir a',
    },
  },
  toasts: { restoredVersion: 'Versión {{version}} restaurada', changeApplied: 'Cambio aplicado' },
  notifications: { label: 'Notificaciones', open: 'Abrir' },
});
