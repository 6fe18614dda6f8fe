import { expect, test } from 'vitest';
import { FieldInput, type ChosenUnits } from './fieldInput.ts';

/** A text that others write in too, and the field through which one person writes in it. */
function open(begun: string) {
  let text = begun;
  let chosen: ChosenUnits = { anchor: text.length, focus: text.length };
  const nothing = () => {};
  const input = new FieldInput({
    read: () => ({ text, ...chosen }),
    choose: (next) => (chosen = next),
    write({ back, ahead, text: typed }, { start, end }) {
      text = text.slice(0, start - back) + typed + text.slice(end + ahead);
      const caret = start - back + typed.length;
      chosen = { anchor: caret, focus: caret };
    },
    enter: nothing,
    undo: nothing,
    redo: nothing,
    erase: nothing,
  });
  const field = document.createElement('textarea');
  document.body.append(field);
  field.focus();
  input.hold(field);
  return {
    type(letters: string) {
      for (const letter of letters) document.execCommand('insertText', false, letter);
    },
    compose(...states: string[]) {
      field.dispatchEvent(new CompositionEvent('compositionstart'));
      const at = field.selectionStart;
      let length = 0;
      for (const state of states) {
        field.setRangeText(state, at, at + length, 'end');
        length = state.length;
        field.dispatchEvent(new InputEvent('input'));
      }
      return () => field.dispatchEvent(new CompositionEvent('compositionend'));
    },
    /** The caret stays with its letter. */
    others(at: number, remove: number, words: string) {
      text = text.slice(0, at) + words + text.slice(at + remove);
      const carry = (place: number) =>
        place <= at ? place : Math.max(at, place - remove) + words.length;
      chosen = { anchor: carry(chosen.anchor), focus: carry(chosen.focus) };
    },
    text: () => text,
    shown: () => field.value,
  };
}

test('letters go to the caret, whatever others write in the line before the field shows it', () => {
  const line = open('Mine: ');
  line.type('a');
  line.others(0, 0, 'Theirs. ');
  line.type('b');
  line.others(0, 8, '');
  line.type('c');
  line.others(9, 0, '!');
  line.type('d');
  expect([line.text(), line.shown()]).toEqual(['Mine: abcd!', 'Mine: abcd!']);
});

test('a composition ends where its letters stand, and shows then what others wrote', () => {
  const line = open('Mine: ');
  const end = line.compose('k', 'ka');
  line.others(0, 0, 'Theirs. ');
  line.compose('n', 'na');
  expect(line.shown()).toBe('Mine: kana');
  end();
  expect([line.text(), line.shown()]).toEqual(['Theirs. Mine: kana', 'Theirs. Mine: kana']);
});
