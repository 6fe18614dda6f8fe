import type { Bridge } from '#lib/bridge/access/bridge.ts';
import type { AnswerTo } from '#lib/bridge/interrupts/answers.ts';
import { failureStatus } from '#lib/bridge/failures/failure.ts';
import { readGitCredential, secretNameFault, secretValueFault } from '#lib/bridge/wire/secrets.ts';
import { DEP_RUNS_RUNNING } from '#lib/core/loadKeys.ts';
import { threadsHref } from '#lib/core/routes/threads.ts';
import type { BridgedAction } from '#lib/loading/formAction.ts';
import { secretRefusalKey, type SecretRefusalKey } from '#lib/settings/secretRefusal.ts';
import { personSecretStore, siteSecretStore } from '#lib/settings/secretStores.ts';

/** What the form of a secret request comes back with. */
export interface SecretRequestAnswer {
  interruptId: string;
  /** False without a refusal when the run had an answer already. */
  answered: boolean;
  refusal: { field: 'value'; key: SecretRefusalKey } | null;
}

interface Refused {
  status: number;
  key: SecretRefusalKey;
}

/**
 * Answers a run that asks for a secret. The value is stored first, and the run is only told that it
 * may go on: no answer holds the value.
 */
export const answerSecretRequest: BridgedAction = {
  success: threadsHref,
  invalidates: DEP_RUNS_RUNNING,
  async submit(form, bridge) {
    const runId = textOf(form, 'runId');
    const interruptId = textOf(form, 'interruptId');
    const refuse = ({ status, key }: Refused) => {
      const refusal = { field: 'value', key } as const;
      const secretRequest: SecretRequestAnswer = { interruptId, answered: false, refusal };
      return { ok: false, status, data: { secretRequest } } as const;
    };
    if (!runId || !interruptId) return refuse({ status: 400, key: 'vault.refusal.failed' });

    const answer = await answerOf(form, bridge);
    if ('status' in answer) return refuse(answer);
    let answered: boolean;
    try {
      const response = { ...answer, interruptId };
      const { accepted } = await bridge.invoke('agent:resolve', { agentId: runId, response });
      answered = accepted;
    } catch (failure) {
      const stored = 'approved' in answer;
      const key = stored ? 'vault.refusal.answerNotSent' : 'vault.refusal.failed';
      return refuse({ status: failureStatus(failure), key });
    }
    const secretRequest: SecretRequestAnswer = { interruptId, answered, refusal: null };
    return { ok: true, stay: { secretRequest } };
  },
};

/** Stores what there is to store, and gives what the run is told. */
async function answerOf(
  form: FormData,
  bridge: Bridge,
): Promise<AnswerTo<'secret_request'> | Refused> {
  const [choice, siteId, name] = ['choice', 'siteId', 'name'].map((member) => textOf(form, member));
  const value = textOf(form, 'value');
  if (choice === 'declined') return { cancelled: true };
  if (choice === 'kept') {
    return siteId ? { status: 400, key: 'vault.refusal.failed' } : { selectedOptionId: 'kept' };
  }
  const refused = siteId
    ? await storeForSite(bridge, siteId, name ?? '', value)
    : await storeForPerson(bridge, name ?? '', value, form);
  return refused ?? { approved: true };
}

async function storeForSite(
  bridge: Bridge,
  siteId: string,
  name: string,
  value: string,
): Promise<Refused | undefined> {
  const stored = await siteSecretStore(bridge).put(siteId, name, value);
  if (stored.ok) return undefined;
  return { status: stored.status, key: secretRefusalKey(stored.reason) };
}

async function storeForPerson(
  bridge: Bridge,
  name: string,
  value: string,
  form: FormData,
): Promise<Refused | undefined> {
  const fault = secretNameFault(name) ?? secretValueFault(value);
  if (fault) return { status: 400, key: `vault.refusal.${fault}` };
  const host = textOf(form, 'gitHost');
  const gitHost = host ? readGitCredential(host, textOf(form, 'gitUsername')) : undefined;
  if (host && !gitHost) return { status: 400, key: 'vault.refusal.gitHostInvalid' };
  const store = personSecretStore(bridge);
  let stored = await store.create(name, value, gitHost);
  if (!stored.ok && stored.status === 412) {
    // There is one of that name, which this value is to take the place of.
    const known = await store.read(name);
    if (!known) return { status: 409, key: 'vault.refusal.changedMeanwhile' };
    stored = await store.replace(name, value, known.etag, gitHost);
  }
  if (stored.ok) return undefined;
  return { status: stored.status, key: secretRefusalKey(stored.reason) };
}

function textOf(form: FormData, member: string): string {
  const value = form.get(member);
  return typeof value === 'string' ? value : '';
}
