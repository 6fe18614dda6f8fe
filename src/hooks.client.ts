import { watchFiles } from '#lib/shell/errors/lostFiles.ts';
import { joinAreas } from '#lib/shell/startUp/joinAreas.ts';
import { signInFirst } from '#lib/shell/startUp/signInFirst.ts';

export { handleError } from '#lib/shell/errors/lostFiles.ts';

// Every module that asks for what they hand in comes after this one.
joinAreas();

export function init(): void {
  watchFiles();
  signInFirst();
}
