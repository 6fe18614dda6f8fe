import * as v from 'valibot';
import { secretRoutes } from '#lib/runs/channels.ts';
import { SECRET_REASONS, secretNameFault, secretValueFault } from '#lib/bridge/wire/secrets.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { refuse } from '../../common/refusal.ts';
import { findSecret, keepSecret } from '../secrets.ts';
import type { Seal } from '../seal.ts';

/** The secrets of people. Whatever is answered, a value never is. */
export function secretChannels(seal: Seal) {
  return answerChannels(secretRoutes, {
    'secret:get': endpoint({
      handle({ service, account, params: { name } }) {
        const secret = findSecret(service, account.id, name);
        if (secret) return reply(secret, { etag: secret.etag });
        return refuse(404, 'There is no such secret.', { reason: SECRET_REASONS.notFound });
      },
    }),
    'secret:put': endpoint({
      body: v.object({ value: v.string() }),
      handle({ service, account, params: { name }, body: { value }, ...conditions }) {
        const fault = secretNameFault(name) ?? secretValueFault(value);
        if (fault) {
          return refuse(400, 'This cannot be kept.', { reason: SECRET_REASONS[fault] });
        }
        const kept = keepSecret(service, account.id, name, seal.lock(value), conditions);
        return 'ok' in kept ? kept : reply(kept, { etag: kept.etag });
      },
    }),
  });
}
