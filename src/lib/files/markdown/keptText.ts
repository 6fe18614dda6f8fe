import * as v from 'valibot';
import { KeptWork, leftWork } from '#lib/bridge/saving/keptWork.ts';
import { splitArtifactLocator } from '#lib/bridge/wire/artifactAddresses.ts';
import type { EditedText } from './editedText.ts';
import type { FilePlace } from './onFileChange.ts';

export interface KeptText {
  /** The person wrote something. */
  changed(): void;
  /** The file has all of it. */
  stored(): void;
  /** Answers how many blocks others have changed as well; nothing when there was nothing to write again. */
  bringBack(): Promise<number | undefined>;
  leave(): void;
}

/** Keeps a text on the device while its file does not have it. */
export function keepText({ threadId, path }: FilePlace, text: EditedText): KeptText {
  const thing = splitArtifactLocator(path)?.artifactId ?? threadId;
  const work = new KeptWork({ thing, file: path });
  let base: string | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const keep = () => {
    timer = undefined;
    // It grows with what the file holds.
    if (base !== text.stored) work.keepBase((base = text.stored));
    work.keep('text', text.text);
  };

  return {
    // Once the letter is drawn.
    changed: () => void (timer ??= setTimeout(keep)),
    stored() {
      clearTimeout(timer);
      [timer, base] = [undefined, undefined];
      work.confirmAll();
    },
    async bringBack() {
      let conflicts: number | undefined;
      for (const left of await leftWork({ thing, file: path }, v.string())) {
        const [written] = left.changes;
        const met =
          written !== undefined && typeof left.base === 'string'
            ? text.writeAgain(left.base, written)
            : undefined;
        if (met !== undefined) {
          conflicts = (conflicts ?? 0) + met;
          keep();
        }
        work.takeOver(left);
      }
      return conflicts;
    },
    leave: () => void work.leave(),
  };
}
