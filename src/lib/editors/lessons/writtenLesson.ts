import { lessonInEntry } from '@dovrane/engines/lessons/flow/lesson.ts';
import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import type { Component, ComponentProps } from 'svelte';
import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import type FlowEditor from './editing/FlowEditor.svelte';

type Editor = Component<ComponentProps<typeof FlowEditor>>;

/** A lesson that is opened to be written, with its editor. */
export class WrittenLesson {
  /** As its file has it. */
  readonly flow: Stored;
  readonly Editor: Editor;

  private constructor(flow: Stored, editor: Editor) {
    this.flow = flow;
    this.Editor = editor;
  }

  static async open(files: Pick<AssetStore, 'readAsset'>): Promise<WrittenLesson> {
    const [file, { default: Editor }] = await Promise.all([
      files.readAsset(LESSON_FILE),
      import('./editing/FlowEditor.svelte'),
      import('./editing/texts/lessonWords.ts').then(({ lessonTexts }) => bringTexts(lessonTexts)),
    ]);
    if (!file) throw new Error('This lesson has no file');
    return new WrittenLesson(lessonInEntry(JSON.parse(new TextDecoder().decode(file))), Editor);
  }
}
