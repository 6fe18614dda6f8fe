import * as v from 'valibot';
import { gitCredentialSchema, usableSecretNameSchema } from '#lib/bridge/wire/secrets.ts';
import { tool } from '../area/tool.ts';
import { findSecret, listSecrets } from './secrets.ts';

/** In a run, commands get secrets by their names; no agent is told a value. */
export const secretTools = {
  secret_list: tool({
    does: 'Lists the names of the keys, tokens and passwords that the person has for you. Commands use them as $NAME.',
    args: v.object({}),
    ownWords: true,
    act({ service, run }) {
      const query = { start: 0, limit: MOST_LISTED, q: '', sort: '-lastUsedAt' } as const;
      const { items, total } = listSecrets(service, run.accountId, query);
      const names = items.map(({ name, gitHost }) =>
        gitHost ? `${name} (signs in to ${gitHost.hostname})` : name,
      );
      const more = total > items.length ? [`… and ${total - items.length} more`] : [];
      return { ok: true, output: [...names, ...more].join('\n') || 'There are none yet.' };
    },
  }),
  secret_request: tool({
    does: 'Asks the person for a key, token or password that a command needs. You never see it: commands use it as $NAME.',
    args: v.object({
      name: v.pipe(usableSecretNameSchema, v.description('Such as WEATHER_TOKEN')),
      purpose: v.pipe(
        v.string(),
        v.minLength(1),
        v.maxLength(1000),
        v.description('What you need it for, for the person to read'),
      ),
      gitHost: v.optional(
        v.pipe(
          gitCredentialSchema.entries.hostname,
          v.description('The Git server it signs in to'),
        ),
      ),
      gitUsername: gitCredentialSchema.entries.username,
    }),
    ownWords: true,
    asks: (asked) => ({ type: 'secret_request', target: { kind: 'me' }, ...asked }),
    act({ service, run }, { name }, answer) {
      const isGiven = answer && !('cancelled' in answer);
      if (isGiven && findSecret(service, run.accountId, name)) {
        return { ok: true, output: `It is there: commands use it as $${name}.` };
      }
      return { ok: false, output: 'The person does not give it. Go on without it.' };
    },
  }),
};

export type SecretTools = typeof secretTools;

const MOST_LISTED = 100;
