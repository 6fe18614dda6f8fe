import { t } from '#lib/core/translate.svelte.ts';
import type { SaveState } from '../stage.ts';
import { PageCommentsController } from './comments/pageCommentsController.svelte.ts';
import { pageCommentWords } from './comments/pageCommentWords.ts';
import { createLinkCopier, type LinkCopyState } from './linkCopier.ts';
import { PageTextEditor, type CodePlace } from './text/pageTextEditor.svelte.ts';

/** What somebody does with a web page that is open. */
export class OpenPage {
  reloads = $state(0);
  codeOpen = $state(false);
  codeAt = $state.raw<CodePlace>();
  /** Whether what is written in it is stored; undefined until one can write. */
  saving = $state<SaveState>();
  /** How copying its address went. */
  copied = $state<LinkCopyState>('idle');
  readonly copier = createLinkCopier((state) => (this.copied = state));
  readonly text = new PageTextEditor();
  readonly comments: PageCommentsController;

  /** `pane` shows or hides the comments beside it. */
  constructor(pane: (open: boolean) => void) {
    this.comments = new PageCommentsController({
      pane,
      words: () => pageCommentWords(t),
      picking: () => this.text.set(false),
    });
  }

  readonly acts = {
    reloadPage: () => {
      this.reloads += 1;
    },
    viewCode: () => {
      this.codeOpen = !this.codeOpen;
    },
    editText: () => {
      this.comments.leave();
      this.text.toggle();
    },
    pickZone: () => {
      if (this.comments.picking) this.comments.cancel();
      else this.comments.resolver.region?.pick();
    },
  };

  showCode(place: CodePlace): void {
    // A copy: the same place may be asked for again.
    this.codeAt = { ...place };
    this.codeOpen = true;
  }
}
