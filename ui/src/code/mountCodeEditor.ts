import { defaultKeymap } from '@codemirror/commands';
import { Annotation, ChangeSet, Compartment, EditorState } from '@codemirror/state';
import {
  EditorView,
  highlightActiveLine,
  highlightActiveLineGutter,
  keymap,
  lineNumbers,
  type ViewUpdate,
} from '@codemirror/view';
import { readCodeColours } from './codeColours.ts';
import { codePeers, showPeers } from './codePeers.ts';
import { codeThemeOf, defineCodeTheme, proseTheme } from './codeTheme.ts';
import type {
  CodeEditorHandle,
  CodeEditorOptions,
  SharedText,
  TextEdit,
  TextPresence,
} from './editor.ts';
import { sharedHistory } from './sharedHistory.ts';

/** An editor that keeps to the shared text, and shows who else is in it. */
export function mountCodeEditor(
  host: HTMLElement,
  { text, presence, language, label, readOnly, prose }: CodeEditorOptions,
): CodeEditorHandle {
  const colours = readCodeColours(host);
  const spoken = new Compartment();
  const history = sharedHistory(text);
  const view = new EditorView({
    parent: host,
    state: EditorState.create({
      doc: text.read(),
      extensions: [
        // Whatever else breaks lines is a letter like others: places then are the same in both texts.
        EditorState.lineSeparator.of('\n'),
        EditorState.tabSize.of(2),
        EditorState.readOnly.of(readOnly),
        EditorState.changeFilter.of(
          (change) =>
            !change.docChanged ||
            change.annotation(fromOthers) === true ||
            (text.admits?.(change.newDoc) ?? true),
        ),
        EditorView.lineWrapping,
        // It can be read with the caret, for which phones need no keyboard.
        EditorView.contentAttributes.of({
          'aria-label': label,
          tabindex: '0',
          ...(readOnly && { inputmode: 'none' }),
        }),
        prose
          ? proseTheme
          : [
              lineNumbers(),
              highlightActiveLine(),
              highlightActiveLineGutter(),
              codeThemeOf(defineCodeTheme(colours)),
            ],
        frame,
        spoken.of([]),
        codePeers(colours),
        history.keys,
        keymap.of(defaultKeymap),
        EditorView.updateListener.of((update) => {
          sendChanges(update, text);
          if (presence) tellPlace(update, presence);
        }),
      ],
    }),
  });

  const stops = [
    text.observe((edits) => history.changed(takeEdits(view, edits))),
    presence?.observe((peers) => view.dispatch({ effects: showPeers.of(peers) })),
  ];
  if (!prose) {
    import('./codeLanguages.ts')
      .then(({ languageOf }) =>
        view.dispatch({ effects: spoken.reconfigure(languageOf(language)) }),
      )
      .catch((error: unknown) => console.warn('[code] stays without colours:', error));
  }

  return {
    unmount() {
      for (const stop of stops) stop?.();
      presence?.setLocal(null);
      view.destroy();
    },
    reveal(from, to) {
      const within = (at: number) => Math.max(0, Math.min(at, view.state.doc.length));
      const anchor = within(from);
      view.focus();
      view.dispatch({ selection: { anchor, head: within(Math.max(from, to)) } });
      bringToMiddle(view, anchor);
    },
  };
}

const frame = EditorView.theme({
  '&': { height: '100%', borderRadius: 'inherit' },
  // Names of others may reach beyond the edge.
  '.cm-scroller': { overflow: 'hidden auto', overscrollBehavior: 'contain' },
});

const fromOthers = Annotation.define<true>();

/** What the person changed, the last first: so each place still counts when its turn comes. */
function sendChanges({ transactions }: ViewUpdate, text: SharedText): void {
  for (const transaction of transactions) {
    if (!transaction.docChanged || transaction.annotation(fromOthers)) continue;
    const edits: TextEdit[] = [];
    transaction.changes.iterChanges((from, to, _from, _to, inserted) => {
      edits.push({ at: from, remove: to - from, insert: inserted.toString() });
    });
    for (const { at, remove, insert } of edits.toReversed()) {
      if (remove > 0) text.delete(at, remove);
      if (insert) text.insert(at, insert);
    }
  }
}

/** Answers where the last of them ends. */
function takeEdits(view: EditorView, edits: readonly TextEdit[]): number {
  const { length } = view.state.doc;
  const changes = edits.reduce((before, { at, remove, insert }) => {
    const next = { from: at, to: at + remove, insert };
    return before.compose(ChangeSet.of(next, before.newLength, '\n'));
  }, ChangeSet.empty(length));
  view.dispatch({ changes, annotations: fromOthers.of(true) });
  const last = edits.at(-1);
  return last ? last.at + last.insert.length : 0;
}

/** Where others move the caret, they know it themselves. */
function tellPlace(update: ViewUpdate, presence: TextPresence): void {
  const { view, focusChanged, selectionSet, state } = update;
  if (!focusChanged && !(selectionSet && view.hasFocus)) return;
  const { anchor, head } = state.selection.main;
  presence.setLocal(view.hasFocus ? { anchor, head } : null);
}

/** Beyond so many pixels nothing is drawn yet, and its height is only guessed. */
const DRAWN = 1000;

function bringToMiddle(view: EditorView, at: number): void {
  const { scrollDOM } = view;
  const { top, height } = view.lineBlockAt(at);
  const middle = top + height / 2 - scrollDOM.clientHeight / 2;
  const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
  if (isCalm || Math.abs(middle - scrollDOM.scrollTop) > DRAWN) {
    view.dispatch({ effects: EditorView.scrollIntoView(at, { y: 'center' }) });
  } else {
    scrollDOM.scrollTo({ top: middle, behavior: 'smooth' });
  }
}
