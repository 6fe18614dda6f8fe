import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  library: {
    microsoft: 'Microsoft 365',
    oneDrive: 'OneDrive',
    m365Sites: 'SharePoint sites',
    m365AllSites: 'All sites',
  },
  artifacts: {
    microsoft: {
      title: 'Microsoft files',
      throttled: 'Microsoft is getting too many requests. Try again in a moment.',
      forbidden: 'Microsoft doesn’t give you access to these files.',
      reauthorizeDenied: 'Access to your Microsoft files wasn’t renewed.',
      unavailable: 'Microsoft isn’t answering. Try again in a moment.',
      organizationForbids:
        'Your organisation doesn’t let Dovrane read these files. Its administrators can change that.',
      organizationTenant:
        'Your organisation only allows its own Microsoft accounts. Connect the one that it gave you.',
    },
  },
  connectors: {
    microsoft: {
      notConnected: 'Connect your Microsoft account to see these files.',
      connect: 'Connect a Microsoft account',
      reconnectRequired: 'Connect your Microsoft account again to see your files.',
      reconnect: 'Connect again',
      notEnabled: 'Microsoft files aren’t available here.',
    },
  },
});
