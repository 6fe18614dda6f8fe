import type { SessionAnswer } from '#lib/bridge/api/sessionAnswer.ts';
import type { Area } from '../common/service.ts';
import { personOf } from '../settings/profile.ts';
import { serveFonts } from './fonts.ts';
import { serveSignIn } from './signIn.ts';

export const sessionArea: Area = {
  open: (service) => ({
    routes(app) {
      serveSignIn(app, service);
      serveFonts(app);
      app.get('/v1/session', (c) => {
        const account = c.get('account');
        const answer: SessionAnswer = {
          user: { userId: account.id, ...personOf(service, account) },
          availableMemberships: [{ membershipId: account.id, instanceName: null }],
          livePosition: String(service.events.position()),
        };
        return c.json(answer);
      });
    },
  }),
};
