import { textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import type { Attrs } from '@tiptap/pm/model';

/** What a section says above its blocks, as its document has it now. */
export class ShownSection {
  #attributes: Attrs = $state.raw({});
  readonly title = $derived(textIn(this.#attributes['title']));
  readonly subtitle = $derived(textIn(this.#attributes['subtitle']));
  readonly part = $derived(textIn(this.#attributes['part']));
  readonly isQuiz = $derived(this.#attributes['kind'] === 'quiz');

  show(attributes: Attrs): void {
    this.#attributes = attributes;
  }
}
