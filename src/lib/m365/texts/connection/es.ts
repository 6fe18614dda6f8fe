import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  connectors: {
    microsoft: {
      about: 'Los archivos de OneDrive y SharePoint junto a los tuyos, y tus correos de Outlook',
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
        'Dovrane deja de leer sus archivos y correos, y los enlaces de tus archivos ya no se abren aquí. En Microsoft no cambia nada, y las copias se quedan.',
      result: {
        connected: 'Tu cuenta de Microsoft está conectada.',
        scope_declined:
          'No se permitió todo lo que se pedía, así que no ha cambiado nada. Vuelve a intentarlo y permítelo todo.',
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
      mailbox: {
        label: 'Buzón de Outlook',
        about: 'Leer y escribir sus correos en Dovrane',
        waits: 'Su cuenta ya no está conectada',
        add: 'Añadir el buzón',
        write: 'Permitir mover correos y enviar correos grandes',
        writeHint: 'Aún no puede mover correos ni enviar correos grandes',
        added: 'Añadido',
        none: 'Sin añadir',
      },
      runs: {
        label: 'Tus agentes',
        about: 'Acceso a archivos y correos; preguntan antes de cambiar algo',
        allow: 'Permitir',
        stop: 'Dejar de permitir',
        yes: 'Permitido',
        files: 'Solo archivos',
        no: 'No permitido',
      },
      outlook: {
        added: 'El buzón de tu cuenta de Microsoft está conectado.',
        unconfigured: 'Aquí no se pueden añadir buzones de cuentas de Microsoft.',
        not_lent:
          'El buzón no se ha añadido: no se permitió leer ni enviar correos. Vuelve a intentarlo y permite ambas cosas.',
        reconnect: 'Vuelve a conectar la cuenta de Microsoft antes de añadir su buzón.',
        expired: 'Ha tardado demasiado. Añade el buzón otra vez.',
        denied:
          'El buzón no se ha añadido: se rechazó el acceso. Puedes volver a intentarlo cuando quieras.',
        choose_organization:
          'La cuenta pertenece a varias organizaciones y no se eligió ninguna para el buzón.',
        failed: 'No se ha podido añadir el buzón. Inténtalo de nuevo en un momento.',
      },
      grant: {
        granted: 'Tus agentes ya pueden usar tu cuenta de Microsoft.',
        unconfigured: 'Aquí los agentes no pueden usar cuentas de Microsoft.',
        expired: 'Tu sesión terminó mientras tanto. Permítelo otra vez.',
        denied: 'Tus agentes siguen sin poder usar la cuenta: se rechazó el acceso.',
        other_account:
          'Era otra cuenta que la que está conectada. Tus agentes no pueden usar ninguna de las dos.',
        choose_organization:
          'La cuenta pertenece a varias organizaciones y no se eligió ninguna para tus agentes.',
        failed: 'No se ha podido guardar. Inténtalo de nuevo en un momento.',
      },
    },
  },
});
