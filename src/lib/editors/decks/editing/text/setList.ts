/*
 * Switches paragraphs between plain text, bullets and numbers. The present kinds are read from the
 * scene first, keyed by run number, and each paragraph the editor hands over is then changed from
 * its own kind to the chosen one.
 */
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import {
  setList as setListKind,
  toggleBullet,
} from '@dovrane/engines/deck/edit/text/setParagraph.ts';
import type { ListKind, SlideScene } from '@dovrane/engines/deck/scene.ts';
import type { EditedDeck } from '../editedDeck.ts';

export type ListChoice = 'none' | 'bullet' | 'number';

const KINDS = { none: 0, bullet: 1, number: 2 } as const;

/** Makes the chosen paragraphs items of a list, or plain text again. */
export function setList(editor: EditedDeck, choice: ListChoice): boolean {
  const kinds = listKinds(editor.scene);
  return editor.editParagraphs((core, slide, run) => {
    const kind = kinds.get(run) ?? 0;
    return kind !== KINDS[choice] && change(core, [slide, run], kind, choice);
  });
}

function change(
  core: OpenDeck,
  paragraph: [slide: number, run: number],
  kind: ListKind,
  choice: ListChoice,
): boolean {
  if (choice === 'number') return setListKind(core, ...paragraph, 'arabicPeriod');
  // From number to bullet takes both steps, clearing and then toggling; from bullet to none the
  // toggle alone removes it.
  const isCleared = kind === KINDS.number && setListKind(core, ...paragraph, 'none');
  const isSwitched =
    (choice === 'bullet' || kind === KINDS.bullet) && toggleBullet(core, ...paragraph);
  return isCleared || isSwitched;
}

/** By the first run of each paragraph. */
function listKinds({ shapes }: SlideScene): ReadonlyMap<number, ListKind> {
  const kinds = new Map<number, ListKind>();
  // Runs are counted on across shapes: after paragraphs of 2 and 1 runs, the next starts at 3.
  let run = 0;
  for (const { paras = [], lk } of shapes) {
    for (const [para, runs] of paras.entries()) {
      kinds.set(run, lk?.[para] ?? 0);
      run += runs.length;
    }
  }
  return kinds;
}
