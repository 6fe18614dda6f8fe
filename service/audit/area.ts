import type { Area } from '../area/area.ts';
import { makeAuditKey, publicAuditKey } from './signing.ts';

/** Signs what was learnt, so that anybody can check that nobody has changed it. */
export const auditArea: Area = {
  open(service) {
    makeAuditKey(service);
    return {};
  },
  publicRoutes: (app, service) =>
    app.get('/v1/audit/public-key', (c) => c.text(publicAuditKey(service))),
};
