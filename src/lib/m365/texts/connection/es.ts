import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  connectors: {
    microsoft: {
      about: 'Los archivos de OneDrive y SharePoint junto a los tuyos',
      state: {
        connected: 'Conectado',
        reconnect: 'Acceso terminado',
        none: 'Sin conectar',
      },
      unread: 'Ahora mismo no se sabe qué cuentas están conectadas.',
      openFiles: 'Ver los archivos',
      withdraw: 'Desconectar',
      withdrawTitle: '¿Desconectar la cuenta de Microsoft?',
      withdrawCancel: 'Mantenerla',
      withdrawBody:
        'Dovrane deja de leer sus archivos y los enlaces de tus archivos ya no se abren aquí. En Microsoft no cambia nada, y las copias se quedan.',
      result: {
        connected: 'Tu cuenta de Microsoft está conectada.',
        scope_declined:
          'La cuenta está conectada, pero sin acceso a sus archivos. Vuelve a conectarla y permite todo lo que se pide.',
        other_account: 'Era otra cuenta que la que está conectada. Desconecta antes esa.',
        consent_denied:
          'No se ha conectado nada: se rechazó el acceso. Puedes volver a intentarlo cuando quieras.',
        session_ended: 'La conexión ha tardado demasiado. Empieza de nuevo.',
        provider_unavailable: 'Microsoft no responde. Inténtalo más tarde.',
        connection_failed: 'No se ha podido conectar la cuenta. Inténtalo de nuevo en un momento.',
        resource_not_allowed_by_organization:
          'Tu organización no permite este acceso. Quienes la administran pueden cambiarlo.',
        account_not_of_the_organization_tenant:
          'Esta cuenta no es de tu organización. Usa la que te dio.',
        resource_not_for_personal_accounts:
          'Esto solo funciona con una cuenta del trabajo o de la escuela.',
        withdrawn: 'La cuenta de Microsoft está desconectada.',
        withdraw_cancelled: 'La cuenta de Microsoft sigue conectada.',
        withdraw_failed: 'No se ha podido desconectar la cuenta. Inténtalo de nuevo en un momento.',
      },
    },
  },
});
