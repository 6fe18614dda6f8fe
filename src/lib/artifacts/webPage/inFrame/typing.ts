import type { FrameElement, FrameMessage, TextCommand } from '#lib/bridge/wire/pageFrame.ts';
import { PAGE_FRAME_MESSAGES } from '#lib/bridge/wire/pageFrameKinds.ts';
import { locatorOf, MARK } from './marks.ts';

export interface Typing {
  /** Whether the caret stands in a text. */
  isOpen(): boolean;
  set(on: boolean): void;
  refuse(locator: string): void;
  format(command: TextCommand, address?: string): void;
}

export interface TypingOptions {
  report(element: Element): FrameElement;
  tell(message: FrameMessage): void;
  path: string;
  /** The caret has left an element in which somebody has typed. */
  onLeft(element: Element, isTyped: boolean): void;
}

/** Texts of the page are typed in where they stand. */
export function openTyping({ report, tell, path, onLeft }: TypingOptions): Typing {
  const refused = new WeakSet<Element>();
  let isOn = false;
  let pointed: HTMLElement | undefined;
  let open: HTMLElement | undefined;
  let isTyped = false;
  let held: Range | undefined;

  const close = (element: HTMLElement | undefined) => element?.removeAttribute('contenteditable');

  /** The block under the pointer can take the caret. */
  function point({ target }: Event): void {
    const block = isOn && target instanceof Element ? blockOf(target) : undefined;
    if (block === pointed) return;
    if (pointed !== open) close(pointed);
    pointed = block;
    if (block && !refused.has(block)) block.contentEditable = 'true';
  }

  function enter({ target }: FocusEvent): void {
    if (!isOn || !(target instanceof HTMLElement) || !target.isContentEditable) return;
    if (target === open) return;
    leave();
    open = target;
    isTyped = false;
    tell({ kind: PAGE_FRAME_MESSAGES.textBegan, path, element: report(target) });
  }

  function leave(): void {
    const left = open;
    if (!left) return;
    open = undefined;
    held = undefined;
    close(left);
    left.blur();
    onLeft(left, isTyped);
    tell({ kind: PAGE_FRAME_MESSAGES.textLeft });
  }

  function select(): void {
    if (!open) return;
    const range = rangeIn(open);
    if (!range || range.collapsed) {
      return tell({ kind: PAGE_FRAME_MESSAGES.textSelected, selection: null });
    }
    const { x, y, width, height } = range.getBoundingClientRect();
    const link = elementOf(range.commonAncestorContainer)?.closest('a[href]');
    tell({
      kind: PAGE_FRAME_MESSAGES.textSelected,
      selection: {
        rect: { x, y, width, height },
        bold: document.queryCommandState('bold'),
        italic: document.queryCommandState('italic'),
        link: link?.getAttribute('href') ?? null,
      },
    });
  }

  function press(event: KeyboardEvent): void {
    if (!open) return;
    if (event.key === 'Enter' && !event.isComposing) {
      event.preventDefault();
      document.execCommand('insertLineBreak');
    } else if (event.key === 'Escape') leave();
    // The page's own shortcuts would answer to letters.
    event.stopPropagation();
  }

  function paste(event: ClipboardEvent): void {
    if (!open) return;
    event.preventDefault();
    document.execCommand('insertText', false, event.clipboardData?.getData('text/plain') ?? '');
  }

  addEventListener('pointermove', point, true);
  addEventListener('pointerdown', point, true);
  addEventListener('focusin', enter, true);
  addEventListener('keydown', press, true);
  addEventListener('paste', paste, true);
  document.addEventListener('selectionchange', select);
  // The whole page may have lost the focus, such as to a button that formats: browsers know only a moment later.
  const lookWhere = () => open && document.hasFocus() && document.activeElement !== open && leave();
  addEventListener('focusout', () => setTimeout(lookWhere), true);
  addEventListener(
    'input',
    () => {
      if (!open) return;
      isTyped = true;
      tell({ kind: PAGE_FRAME_MESSAGES.textTyped, path, element: report(open) });
    },
    true,
  );

  return {
    isOpen: () => open !== undefined,
    set(on) {
      isOn = on;
      leave();
      if (on) return;
      close(pointed);
      pointed = undefined;
    },
    refuse(locator) {
      const element = document.querySelector(`[${MARK}="${CSS.escape(locator)}"]`);
      if (element) refused.add(element);
      if (open && locatorOf(open) === locator) leave();
    },
    format(command, address) {
      if (!open) return;
      if (command === 'hold') held = rangeIn(open);
      else if (held) getSelection()?.setBaseAndExtent(...endsOf(held));
      if (command === 'bold' || command === 'italic') document.execCommand(command);
      else if (command === 'link' && address) document.execCommand('createLink', false, address);
      else if (command === 'unlink') document.execCommand('unlink');
      if (command === 'hold') return;
      held = undefined;
      open.focus();
      select();
    },
  };
}

const elementOf = (node: Node) => (node instanceof Element ? node : node.parentElement);
const endsOf = ({ startContainer, startOffset, endContainer, endOffset }: Range) =>
  [startContainer, startOffset, endContainer, endOffset] as const;

function rangeIn(element: Element): Range | undefined {
  const selection = getSelection();
  const range = selection?.rangeCount ? selection.getRangeAt(0) : undefined;
  return range && element.contains(range.commonAncestorContainer) ? range.cloneRange() : undefined;
}

/** The nearest block that has words of its own. */
function blockOf(target: Element): HTMLElement | undefined {
  let at: Element | null = target;
  while (
    at &&
    (/^(inline|contents)$/.test(getComputedStyle(at).display) || !at.hasAttribute(MARK))
  ) {
    at = at.parentElement;
  }
  const hasWords = [...(at?.childNodes ?? [])].some(
    (node) => (node.nodeType === Node.TEXT_NODE || isInline(node)) && node.textContent?.trim(),
  );
  return at instanceof HTMLElement && hasWords ? at : undefined;
}

const isInline = (node: Node) =>
  node instanceof Element && getComputedStyle(node).display === 'inline';
