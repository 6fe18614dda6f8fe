import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import type { Component, ComponentProps } from 'svelte';
import type { StageHost } from '#lib/artifacts/stage.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { loadFlowDocument } from './editing/host/loadFlowDocument.ts';
import type FlowEditor from './editing/FlowEditor.svelte';

type Editor = Component<ComponentProps<typeof FlowEditor>>;

/** A lesson that is opened to be written, with its editor. */
export class WrittenLesson {
  /** As its file has it. */
  readonly flow: Stored;
  /** Of that file; null when a save will be its first. */
  readonly etag: string | null;
  readonly Editor: Editor;

  private constructor(flow: Stored, etag: string | null, editor: Editor) {
    this.flow = flow;
    this.etag = etag;
    this.Editor = editor;
  }

  static async open({ artifactId, title, transport }: StageHost): Promise<WrittenLesson> {
    const [loaded, editor] = await Promise.all([
      loadFlowDocument(transport, { docId: bareArtifactId(artifactId), fallbackTitle: '' }),
      WrittenLesson.editor(),
    ]);
    if (!loaded.ok) throw new Error(`${title} cannot be opened: ${loaded.reason}`);
    return new WrittenLesson(loaded.flow, loaded.etag, editor);
  }

  /** One that was never stored. */
  static async of(flow: Stored): Promise<WrittenLesson> {
    return new WrittenLesson(flow, null, await WrittenLesson.editor());
  }

  private static async editor(): Promise<Editor> {
    const [{ default: Editor }] = await Promise.all([
      import('./editing/FlowEditor.svelte'),
      import('./editing/texts/lessonWords.ts').then(({ lessonTexts }) => bringTexts(lessonTexts)),
      import('./editing/review/texts/reviewTexts.ts').then((own) => bringTexts(own.reviewTexts)),
      import('./editing/host/texts/hostTexts.ts').then(({ hostTexts }) => bringTexts(hostTexts)),
    ]);
    return Editor;
  }
}
