import type { SessionAnswer } from '#lib/bridge/api/sessionAnswer.ts';
import type { Area } from '../area/area.ts';
import { isBlogAdmin } from '../blog/blogAdmin.ts';
import { personOf } from '../settings/profile.ts';
import { serveFonts } from './fonts.ts';
import { serveSignIn } from './signIn.ts';

/** Who is signed in, and the pages on which people sign in and out. */
export const sessionArea: Area = {
  routes(app, service) {
    serveSignIn(app, service);
    serveFonts(app);
    app.get('/v1/session', (c) => {
      const account = c.get('account');
      const answer: SessionAnswer = {
        user: { userId: account.id, ...personOf(service, account) },
        availableMemberships: [{ membershipId: account.id, instanceName: null }],
        livePosition: String(service.events.position()),
        local: true,
        blogAdmin: isBlogAdmin(service, account.id),
      };
      return c.json(answer);
    });
  },
};
