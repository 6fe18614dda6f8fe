import { afterEach, expect, test, vi } from 'vitest';
import { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { findSecretShapes } from './findSecretShapes.ts';
import { PastedSecretOffer } from './pastedSecretOffer.svelte.ts';

const TOKEN = `ghp_${'aB3dE5fG7hJ9kL1mN2pQ4rS6tU8vW0xY1z2A'}`;
const JWT = 'eyJhbGciOiJIUzI1NiJ9.eyJzdWIiOiIxMjM0NTY3ODkwIn0.dozjgNryP4J3jVmNHl0w5N_XgL0n3I9P';

afterEach(() => vi.unstubAllGlobals());

test.each<[string, string[]]>([
  [`The token is ${TOKEN}.`, ['gitToken']],
  [`${TOKEN} and ${JWT}`, ['gitToken', 'webToken']],
  [`-----BEGIN PRIVATE KEY-----\n${TOKEN}\n-----END PRIVATE KEY-----`, ['privateKey']],
  ['sk-xxxxxxxxxxxxxxxxxxxxxxxx', []],
  ['A paragraph about sk-learning and keys.', []],
])('%s', (text, shapes) => {
  expect(findSecretShapes(text).map(({ shape }) => shape.id)).toEqual(shapes);
});

test('a pasted secret is kept under a free name, and only that name is written', async () => {
  const invoke = vi
    .fn()
    .mockRejectedValueOnce(
      new BridgeError({ kind: 'precondition_failed', message: '', details: { status: 412 } }),
    );
  vi.stubGlobal('window', { dovrane: { invoke } });
  const pasted = new PastedSecretOffer();
  expect(pasted.consider(`Use ${TOKEN} for it`)).toBe(true);

  expect(await pasted.keep({ kind: 'me' }, 'PATH')).toBeNull();
  expect(pasted.offer).toMatchObject({ name: 'PATH', refusal: 'vault.refusal.nameReserved' });
  expect(invoke).not.toHaveBeenCalled();

  expect(await pasted.keep({ kind: 'me' }, 'MINE')).toBeNull();
  expect(pasted.offer).toMatchObject({ refusal: 'vault.refusal.exists', saving: false });
  expect(await pasted.keep({ kind: 'me' }, 'OTHER')).toBe('Use $OTHER for it');
  expect(invoke).toHaveBeenLastCalledWith('secret:put', {
    name: 'OTHER',
    value: TOKEN,
    ifMatch: null,
  });
  expect(pasted.offer).toBeNull();
});

test('a declined offer gives the paste as it was; one that was replaced changes nothing', async () => {
  let stored = () => {};
  const invoke = () => new Promise<void>((resolve) => (stored = resolve));
  vi.stubGlobal('window', { dovrane: { invoke } });
  const pasted = new PastedSecretOffer();
  pasted.consider(`a ${TOKEN} b`);
  const keeping = pasted.keep({ kind: 'me' }, 'MINE');
  pasted.consider(JWT);
  stored();
  expect(await keeping).toBeNull();
  expect(pasted.offer).toMatchObject({ shape: 'webToken', saving: false });
  expect(pasted.decline()).toBe(JWT);
  expect(pasted.offer).toBeNull();
});
