import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { dragSource } from './dragSource.ts';
import { dropTarget } from './dropTarget.ts';

function box(label: string, parent: Element = document.body) {
  const element = document.createElement('div');
  element.textContent = label;
  element.style.padding = '20px';
  parent.append(element);
  return element;
}

test('a dragged item reaches the target that accepts it, and is not opened by it', async () => {
  const [item, section, trash] = [box('Tides'), box('Section'), box('Trash')];
  const [ondrop, refused, opened, onstart, onend] = Array.from({ length: 5 }, () => vi.fn());
  item.addEventListener('click', () => opened?.());
  const remove = dragSource({ kind: 'thread', id: 't1', label: 'Tides', onstart, onend })(item);
  dropTarget({ accepts: ({ kind }) => kind === 'thread', ondrop: (it) => ondrop?.(it) })(section);
  dropTarget({ accepts: () => false, ondrop: () => refused?.() })(trash);

  await page.elementLocator(item).dropTo(page.elementLocator(trash));
  expect(refused).not.toHaveBeenCalled();
  await page.elementLocator(item).dropTo(page.elementLocator(section));
  expect(ondrop).toHaveBeenCalledExactlyOnceWith({ kind: 'thread', id: 't1' });
  expect(onstart).toHaveBeenCalledTimes(2);
  expect(onend).toHaveBeenCalledTimes(2);
  expect(opened).not.toHaveBeenCalled();
  expect([item.dataset, section.dataset].map((data) => Object.keys(data))).toEqual([[], []]);

  await page.elementLocator(item).click();
  expect(opened).toHaveBeenCalledOnce();
  remove?.();
  expect(item.draggable).toBe(false);
});

test('a target stays marked while the pointer is over something in it', () => {
  const [item, section] = [box('Tides'), box('Section')];
  const inner = box('Inner', section);
  const remove = dragSource({ kind: 'thread', id: 't1', label: 'Tides' })(item);
  dropTarget({ accepts: () => true, ondrop: () => {} })(section);
  const drag = (type: string, relatedTarget: Element | null = null) =>
    new DragEvent(type, { bubbles: true, relatedTarget, dataTransfer: new DataTransfer() });

  item.dispatchEvent(drag('dragstart'));
  section.dispatchEvent(drag('dragenter'));
  section.dispatchEvent(drag('dragleave', inner));
  expect(section.dataset).toHaveProperty('over');
  section.dispatchEvent(drag('dragleave', item));
  expect(section.dataset).not.toHaveProperty('over');
  remove?.();
  section.dispatchEvent(drag('dragenter'));
  expect(section.dataset).not.toHaveProperty('over');
});
