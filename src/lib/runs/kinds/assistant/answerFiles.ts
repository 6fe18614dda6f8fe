import { lazyView } from '#lib/loading/lazyView.svelte.ts';
import type { AssistantRow } from './assistantKind.ts';

/** Most answers name no files: the code for them comes with the first. */
export const answerFiles = lazyView(() => import('./AnswerFiles.svelte'));

/** A name with an ending; whether it is one of a file is asked later. */
const MAYBE_FILE = /[\p{L}\d_)-]\.[a-z]\w{1,7}(?!\w)/iu;

export function mayHaveFiles({ attachments, variant, content }: AssistantRow): boolean {
  return attachments !== undefined || (variant === 'result' && MAYBE_FILE.test(content));
}
