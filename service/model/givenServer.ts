import { readFileSync } from 'node:fs';

/** A server of somebody else, as it was named at the start. */
interface Given {
  address: string;
  /** Counts where no file is given. */
  key?: string | undefined;
  keyFile?: string | undefined;
}

/** How to speak of it: "model server", and the option that names the file with its key. */
interface Naming {
  kind: string;
  keyOption: string;
}

/** Reads where a server is and its key, or says in a sentence what is wrong, without the key. */
export function readGivenServer(
  { address, key, keyFile }: Given,
  { kind, keyOption }: Naming,
): { url: URL; key: string | undefined } | string {
  const url = URL.parse(address);
  if (!url || !/^https?:$/.test(url.protocol)) {
    return `“${address}” is no address of a ${kind}: it begins with http:// or https://.`;
  }
  if (url.username || url.password) {
    return `The address of the ${kind} holds a password: give it with ${keyOption}.`;
  }
  let secret = key?.trim();
  if (keyFile !== undefined) {
    try {
      secret = readFileSync(keyFile, 'utf8').trim();
    } catch {
      return `The key file ${keyFile} cannot be read.`;
    }
  }
  // A network error would print the header that it stands in.
  if (secret && !/^[\x21-\x7e]+$/.test(secret)) return `The key for the ${kind} is no key.`;
  return { url, key: secret || undefined };
}
