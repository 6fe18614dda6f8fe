import { chapter } from '@dovrane/ui/icons/editor.ts';
import { create, delete as remove, rename } from '@dovrane/ui/icons/roles.ts';
import type { MenuItemRecord } from '@dovrane/ui/menus/record.ts';
import type { EditorControls } from '../controls/editorControls.ts';
import type { Prompt } from '../host/deckSession.svelte.ts';

/** The sections of a deck, to go to, and what can be done with the one that the slide in sight is in. */
export function sectionActs(
  { editor, t }: EditorControls,
  { ask, startChapter }: { ask: (prompt: Prompt) => void; startChapter: () => void },
): MenuItemRecord[] {
  const sections = editor.sections();
  const key = editor.slideUid();
  const here = sections.find(({ slides }) => slides.includes(key));
  const going = sections.map(({ id, name, slides: [first = ''] }, at): MenuItemRecord => {
    const slide = editor.slideIndexOfUid(first);
    return {
      id,
      label: name,
      ...(at === 0 && { heading: t('pnlGoToSection') }),
      description: slide < 0 ? '' : t('pnlSlideN', { n: slide + 1 }),
      disabled: slide < 0,
      checked: id === here?.id,
      onclick: () => editor.goto(slide),
    };
  });
  if (editor.readOnly) return going;
  const name = (title: string, text: string, label: string, act: (name: string) => unknown) =>
    ask({ title, body: '', text, ok: { label, act: (written) => void act(written) } });
  return [
    ...going,
    {
      label: t('pnlStartSectionHere'),
      icon: create,
      separator: going.length > 0,
      disabled: here?.slides[0] === key,
      onclick: () =>
        name(
          t('pnlStartSectionHere'),
          t('pnlSectionN', { n: sections.length + 1 }),
          t('pnlAdd'),
          (written) => editor.addSection(written),
        ),
    },
    ...(here
      ? [
          {
            label: t('pnlRenameSection'),
            icon: rename,
            onclick: () =>
              name(t('pnlRenameSection'), here.name, t('pnlApply'), (written) =>
                editor.renameSection(here.id, written),
              ),
          },
          {
            label: t('pnlDeleteThisSection'),
            icon: remove,
            onclick: () => void editor.deleteSection(here.id),
          },
        ]
      : []),
    { label: t('pnlStartChapterHere'), icon: chapter, separator: true, onclick: startChapter },
  ];
}
