import { watchFiles } from '#lib/shell/errors/lostFiles.ts';
import { signInFirst } from '#lib/shell/startUp/signInFirst.ts';

export { handleError } from '#lib/shell/errors/lostFiles.ts';

export function init(): void {
  watchFiles();
  signInFirst();
}
