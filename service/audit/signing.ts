import {
  createHash,
  createPrivateKey,
  createPublicKey,
  generateKeyPairSync,
  sign,
  type KeyObject,
} from 'node:crypto';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { evidenceOf } from '#lib/core/evidence.ts';
import { iso } from '../common/clock.ts';
import type { Service } from '../common/service.ts';

/** Sheets can be checked for as long as the data folder keeps its key. */
function keyOf({ folder }: Pick<Service, 'folder'>): KeyObject {
  const file = join(folder, 'audit.key');
  if (!existsSync(file)) {
    const { privateKey } = generateKeyPairSync('ed25519');
    const text = privateKey.export({ type: 'pkcs8', format: 'pem' });
    writeFileSync(`${file}.part`, text, { mode: 0o600, flush: true });
    renameSync(`${file}.part`, file);
  }
  return createPrivateKey(readFileSync(file));
}

export const makeAuditKey = (service: Service): string => keyIdOf(keyOf(service));

const keyIdOf = (key: KeyObject) =>
  createHash('sha256')
    .update(createPublicKey(key).export({ type: 'spki', format: 'der' }))
    .digest('hex')
    .slice(0, 16);

/** As PEM. Tools that read it skip the line before the key. */
export function publicAuditKey(service: Service): string {
  const key = keyOf(service);
  return `keyId: ${keyIdOf(key)}\n${createPublicKey(key).export({ type: 'spki', format: 'pem' })}`;
}

/** The digest covers the evidence; the signature covers the letters of the digest. */
export function signRecord(service: Service, evidence: object, snapshot?: object): object {
  const key = keyOf(service);
  // What a page reads is what was signed: without members that JSON leaves out.
  const plain = JSON.parse(JSON.stringify(evidence)) as object;
  const digest = createHash('sha256').update(evidenceOf(plain)).digest('hex');
  return {
    ...plain,
    ...(snapshot && { snapshot }),
    generatedAt: iso(service.clock.now()),
    digest,
    signature: {
      alg: 'Ed25519',
      keyId: keyIdOf(key),
      value: sign(null, Buffer.from(digest), key).toString('base64'),
    },
  };
}
