import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import { CodePoints } from '@dovrane/engines/text/codePoints.ts';
import type { RunRecord } from '@dovrane/engines/document/records.ts';

/** Makes a link of what is chosen; where nothing is, the link around the caret leads there, or the address is written. */
export function applyLink(caret: CaretController, address: string): void {
  const href = address.trim();
  caret.run((commands) => {
    commands.inOneStep(() => {
      const [, focus] = commands.editorSelectionRange();
      const isChosen = commands.editorSelectionSpan() !== null;
      if (!isChosen) {
        const around = linkAround(caret, focus);
        if (!around) commands.editorInsert(href);
        const end = focus + new CodePoints(href).byteLength;
        commands.editorSetSelection(...(around ?? [focus, end]));
      }
      commands.editorApplyHyperlink(href);
      const end = Math.max(...commands.editorSelectionRange());
      if (!isChosen) commands.editorSetSelection(end, end);
    });
  }, true);
}

/** From where to where it goes, in bytes. */
function linkAround({ crdt, state }: CaretController, at: number): [number, number] | undefined {
  if (state.href === '') return undefined;
  const runs: RunRecord[] = JSON.parse(crdt.paragraphRunsJson(state.block) || '[]');
  let start = 0;
  let end = 0;
  for (const { t, href } of runs) {
    if (href !== state.href) {
      if (end >= at && start < end) return [start, end];
      end += new CodePoints(t).byteLength;
      start = end;
    } else end += new CodePoints(t).byteLength;
  }
  return end >= at && start < end ? [start, end] : undefined;
}
