import * as v from 'valibot';
import {
  gitCredentialSchema,
  SECRET_ORDERS,
  SECRET_REASONS,
  secretNameFault,
  secretValueFault,
} from '#lib/bridge/wire/secrets.ts';
import { secretRoutes } from '#lib/settings/channels.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { listPosition } from '../../common/paging.ts';
import { refuse } from '../../common/refusal.ts';
import { findSecret, keepSecret, listSecrets, removeSecret } from '../secrets.ts';
import type { Seal } from '../seal.ts';

const listQuery = v.object({
  start: v.optional(listPosition, '0'),
  limit: v.optional(v.pipe(listPosition, v.minValue(1), v.maxValue(100)), '25'),
  q: v.optional(v.pipe(v.string(), v.trim(), v.maxLength(200)), ''),
  sort: v.optional(v.picklist(SECRET_ORDERS), 'name'),
});

/** The secrets of people. Whatever is answered, a value never is. */
export function secretChannels(seal: Seal) {
  return answerChannels(secretRoutes, {
    'secret:list': endpoint({
      query: listQuery,
      handle: ({ service, account, query }) => reply(listSecrets(service, account.id, query)),
    }),
    'secret:get': endpoint({
      handle({ service, account, params: { name } }) {
        const secret = findSecret(service, account.id, name);
        if (secret) return reply(secret, { etag: secret.etag });
        return refuse(404, 'There is no such secret.', { reason: SECRET_REASONS.notFound });
      },
    }),
    'secret:put': endpoint({
      body: v.object({ value: v.string(), gitHost: v.optional(v.unknown()) }),
      handle({ service, account, params: { name }, body, ...conditions }) {
        const gitHost = v.safeParse(v.optional(gitCredentialSchema), body.gitHost ?? undefined);
        const fault =
          secretNameFault(name) ??
          secretValueFault(body.value) ??
          (gitHost.success ? undefined : 'gitHostInvalid');
        if (fault || !gitHost.success) {
          const reason = SECRET_REASONS[fault ?? 'gitHostInvalid'];
          return refuse(400, 'This cannot be kept.', { reason });
        }
        const secret = { locked: seal.lock(body.value), gitHost: gitHost.output };
        const kept = keepSecret(service, account.id, name, secret, conditions);
        return 'ok' in kept ? kept : reply(kept, { etag: kept.etag });
      },
    }),
    'secret:remove': endpoint({
      handle: ({ service, account, params: { name } }) =>
        removeSecret(service, account.id, name) ?? reply({ removed: true }),
    }),
  });
}
