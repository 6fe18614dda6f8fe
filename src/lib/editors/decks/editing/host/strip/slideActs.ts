import {
  addSlideAfter,
  duplicateSlide,
  setHidden,
} from '@dovrane/engines/deck/edit/slides/editSlides.ts';
import type { MenuItemRecord } from '@dovrane/ui/menus/record.ts';
import { copy, create, delete as remove, hide, moveDown, moveUp } from '@dovrane/ui/icons/roles.ts';
import type { EditorControls } from '../../controls/editorControls.ts';
import { moveBy } from './slideSorting.ts';

/** What can be done with a slide, also with one that is not in sight. */
export function slideActs({ editor, t }: EditorControls, key: string): MenuItemRecord[] {
  const slide = editor.slideIndexOfUid(key);
  const isSkipped = editor.hiddenSlides().includes(slide);
  const add = (by: (key: string) => string) => {
    const added = editor.edit(() => by(key));
    if (added) editor.goto(editor.slideIndexOfUid(added));
  };
  return [
    {
      label: t('stripAdd'),
      icon: create,
      onclick: () => add((at) => addSlideAfter(editor.core, at)),
    },
    {
      label: t('ribDuplicate'),
      icon: copy,
      onclick: () => add((at) => duplicateSlide(editor.core, at)),
    },
    {
      label: t('stripSkip'),
      icon: hide,
      checked: isSkipped,
      multiple: true,
      onclick: () => void editor.edit((core) => setHidden(core, key, !isSkipped)),
    },
    {
      label: t('stripUp'),
      icon: moveUp,
      separator: true,
      disabled: slide === 0,
      onclick: () => void moveBy(editor, key, -1),
    },
    {
      label: t('stripDown'),
      icon: moveDown,
      disabled: slide === editor.slideCount - 1,
      onclick: () => void moveBy(editor, key, 1),
    },
    {
      label: t('ribDelete'),
      icon: remove,
      separator: true,
      danger: true,
      disabled: editor.slideCount < 2,
      onclick: () => void editor.deleteSlide(key),
    },
  ];
}
