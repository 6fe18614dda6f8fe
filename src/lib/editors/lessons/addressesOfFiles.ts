import { dataUrlOf } from '@dovrane/players/lesson/assets/packageFiles.ts';
import { sniffMediaType } from '@dovrane/players/lesson/assets/sniffMediaType.ts';

/** Gives the files of a package addresses, for as long as it is open. */
export function addressesOfFiles(read: (path: string) => Uint8Array | undefined): {
  /** "" when there is no such file. */
  addressOf(path: string): string;
  close(): void;
} {
  const made = new Map<string, string>();
  const make = (path: string) => {
    const bytes = read(path);
    if (!bytes) return '';
    const type = sniffMediaType(bytes);
    // A drawing can hold scripts. Opened by itself at such an address, it has no part in this site.
    if (type === 'image/svg+xml') return dataUrlOf(bytes);
    return URL.createObjectURL(new Blob([new Uint8Array(bytes)], type ? { type } : {}));
  };
  return {
    addressOf(path) {
      const address = made.get(path) ?? make(path);
      made.set(path, address);
      return address;
    },
    close() {
      made.forEach((address) => URL.revokeObjectURL(address));
      made.clear();
    },
  };
}
