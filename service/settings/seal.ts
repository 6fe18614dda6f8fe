import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** Locks texts with a key of this data folder, so that a copy of the data file alone tells none. */
export interface Seal {
  lock(text: string): string;
  open(locked: string): string;
}

const CIPHER = 'aes-256-gcm';
const KEY_BYTES = 32;
const NONCE_BYTES = 12;
const TAG_BYTES = 16;

export function openSeal(folder: string): Seal {
  const key = readKey(join(folder, 'secrets.key'));
  return {
    lock(text) {
      const nonce = randomBytes(NONCE_BYTES);
      const cipher = createCipheriv(CIPHER, key, nonce);
      const body = Buffer.concat([cipher.update(text, 'utf8'), cipher.final()]);
      return Buffer.concat([nonce, cipher.getAuthTag(), body]).toString('base64');
    },
    open(locked) {
      const bytes = Buffer.from(locked, 'base64');
      const decipher = createDecipheriv(CIPHER, key, bytes.subarray(0, NONCE_BYTES));
      decipher.setAuthTag(bytes.subarray(NONCE_BYTES, NONCE_BYTES + TAG_BYTES));
      const body = bytes.subarray(NONCE_BYTES + TAG_BYTES);
      return Buffer.concat([decipher.update(body), decipher.final()]).toString('utf8');
    },
  };
}

/** A key that a full disk has cut off locked nothing yet, so another one takes its place. */
function readKey(file: string): Buffer {
  const known = existsSync(file) ? Buffer.from(readFileSync(file, 'utf8'), 'base64') : undefined;
  if (known?.length === KEY_BYTES) return known;
  const key = randomBytes(KEY_BYTES);
  writeFileSync(`${file}.part`, key.toString('base64'), { mode: 0o600 });
  renameSync(`${file}.part`, file);
  return key;
}
