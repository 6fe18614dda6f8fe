import { readContent } from '../common/contents.ts';
import type { Service } from '../common/service.ts';
import type { StoredFile } from '../threads/threadFiles.ts';

/** Files that a line may start. */
const SCRIPT = /(?:^|\/)[^/.]+$|\.(?:sh|bash|py|js|mjs|ts)$/;
const LONGEST_SCRIPT = 1_000_000;

/** A line, with the scripts that it names: whatever they name, it names too. */
export function withScripts(
  service: Service,
  command: string,
  files: Iterable<StoredFile>,
): string {
  const scripts = [...files].flatMap(({ path, size, sha256 }) => {
    const name = path.slice(path.lastIndexOf('/') + 1);
    const isNamed = SCRIPT.test(path) && size <= LONGEST_SCRIPT && command.includes(name);
    return isNamed ? (readContent(service, sha256)?.toString() ?? []) : [];
  });
  return [command, ...scripts].join('\n');
}
