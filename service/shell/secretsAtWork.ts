import { hideValues, type HiddenValues } from '../common/hiddenValues.ts';
import type { Service } from '../common/service.ts';
import { noteSecretUse, openSecrets, type OpenSecret } from '../settings/secrets.ts';
import type { CommandHooks } from './hooks.ts';

type Secrets = Pick<CommandHooks, 'valuesNamedIn' | 'headersFor' | 'cleanPrinted' | 'refuseFile'>;

/** A command that did not get a shorter one prints it by chance. */
const NO_CHANCE = 8;

/** The secrets of a person, for one command: it gets those that it names, and nothing tells any of them. */
export function secretsAtWork(service: Service, accountId: string): Secrets {
  const all = openSecrets(service, accountId);
  if (all.length === 0) return {};
  const used = new Set<string>();
  const use = ({ name }: OpenSecret) => {
    if (!used.has(name)) noteSecretUse(service, accountId, name);
    used.add(name);
    hidden = undefined;
  };
  let hidden: HiddenValues | undefined;
  const hide = () =>
    (hidden ??= hideValues(
      all.filter(({ name, value }) => used.has(name) || value.length >= NO_CHANCE),
    ));
  return {
    valuesNamedIn(text) {
      const named = secretsNamedIn(all, text);
      for (const secret of named) use(secret);
      return Object.fromEntries(named.map(({ name, value }) => [name, value]));
    },
    headersFor(host, program): Record<string, string> {
      const secret =
        program === 'git' ? all.find(({ gitHost }) => gitHost?.hostname === host) : null;
      if (!secret) return {};
      use(secret);
      const key = `${secret.gitHost?.username ?? 'git'}:${secret.value}`;
      return { authorization: `Basic ${Buffer.from(key).toString('base64')}` };
    },
    cleanPrinted: (text) => hide().cutFrom(text),
    refuseFile({ path, bytes }) {
      const name = hide().findIn(Buffer.from(path)) ?? hide().findIn(bytes);
      return (
        name &&
        `the value of ${name} stands in it. Write $${name} instead, and give it to the command that needs it.`
      );
    },
  };
}

/** Those that a command gets. One that signs in to a Git server goes there only. */
export function secretsNamedIn<Secret extends Pick<OpenSecret, 'name' | 'gitHost'>>(
  all: readonly Secret[],
  text: string,
): Secret[] {
  const words = new Set(text.match(/\w+/g));
  return all.filter(({ name, gitHost }) => !gitHost && words.has(name));
}
