import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  library: {
    microsoft: 'Microsoft 365',
    oneDrive: 'OneDrive',
    m365Sites: 'Sitios de SharePoint',
    m365AllSites: 'Todos los sitios',
  },
  artifacts: {
    microsoft: {
      title: 'Archivos de Microsoft',
      throttled: 'Microsoft recibe demasiadas solicitudes. Inténtalo de nuevo en un momento.',
      forbidden: 'Microsoft no te da acceso a estos archivos.',
      reauthorizeDenied: 'No se ha renovado el acceso a tus archivos de Microsoft.',
      unavailable: 'Microsoft no responde. Inténtalo de nuevo en un momento.',
      organizationForbids:
        'Tu organización no permite que Dovrane lea estos archivos. Quienes la administran pueden cambiarlo.',
      organizationTenant:
        'Tu organización solo admite sus propias cuentas de Microsoft. Conecta la que te dio.',
    },
  },
  connectors: {
    microsoft: {
      notConnected: 'Conecta tu cuenta de Microsoft para ver estos archivos.',
      connect: 'Conectar una cuenta de Microsoft',
      reconnectRequired: 'Vuelve a conectar tu cuenta de Microsoft para ver tus archivos.',
      reconnect: 'Volver a conectar',
      notEnabled: 'Los archivos de Microsoft no están disponibles aquí.',
    },
  },
});
