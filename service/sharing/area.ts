import type { Area } from '../area/area.ts';
import { accessChannels } from './accessChannels.ts';
import { inviteMigrations, welcomeInvited } from './invites.ts';
import { libraryChannels } from './libraryChannels.ts';
import { linkMigrations } from './links.ts';
import { seenMigrations } from './received.ts';
import { forgetShares } from './removal.ts';
import { serveLinks } from './serveLinks.ts';
import { shareChannels } from './shareChannels.ts';

/** Who may see and change what somebody else has made. */
export const sharingArea: Area = {
  migrations: [inviteMigrations, linkMigrations, seenMigrations],
  channels: [...accessChannels, ...shareChannels, ...libraryChannels],
  routes: serveLinks,
  tells: ['library.shared'],
  notices: {
    'library.handed_over': {
      fr: 'Ce contenu est maintenant partagé avec vous.',
      en: 'This is now shared with you.',
      de: 'Das ist jetzt mit Ihnen geteilt.',
      it: 'Ora è condiviso con te.',
      es: 'Ahora está compartido contigo.',
      pt: 'Agora está partilhado consigo.',
    },
  },
  goesWith: { artifact: forgetShares, folder: forgetShares },
  welcome: welcomeInvited,
};
