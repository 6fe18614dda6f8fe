import { validityMessage, type Control, type MessagesProvider } from './messages.ts';

/** Never shown: the page has its own words for what is missing. */
const BLANK = 'blank';

/**
 * Attaches to a control: what the browser finds wrong with it is reported in the words of the page, and taken back as
 * soon as the value will do. Of several controls that fail together, the first takes the focus.
 */
export function fieldChecks(provider: MessagesProvider, report: (message: string) => void) {
  return (control: Control): (() => void) => {
    let isWrong = false;

    function complain(event: Event) {
      const messages = provider();
      if (!messages) return;
      event.preventDefault();
      isWrong = true;
      if (speaksForItsGroup(control)) report(validityMessage(control, messages));
      const first = controlsOf(control.form).find((other) => other.matches(':invalid'));
      if (!first || first === control) control.focus();
    }

    /** Spaces alone fill nothing in, but for a password. */
    function findBlank() {
      const isText = control instanceof HTMLTextAreaElement || control.type === 'text';
      const isBlank = isText && control.required && /^\s+$/.test(control.value);
      control.setCustomValidity(isBlank ? BLANK : '');
    }

    function relent() {
      findBlank();
      // A field that goes while somebody writes in it is heard too, when there is nothing to take back any more.
      if (!isWrong || !control.validity.valid) return;
      isWrong = false;
      report('');
    }

    const events = new AbortController();
    const listen = { signal: events.signal };
    // A radio button is also put right by choosing another one of its group, which tells this one nothing.
    const heard = control.type === 'radio' ? (control.form ?? control) : control;
    control.dataset['dvChecked'] = '';
    findBlank();
    control.addEventListener('invalid', complain, listen);
    heard.addEventListener('input', relent, listen);
    heard.addEventListener('change', relent, listen);
    return () => events.abort();
  };
}

const controlsOf = (form: HTMLFormElement | null) =>
  [...(form?.elements ?? [])].filter(
    (element): element is Control =>
      element instanceof HTMLInputElement ||
      element instanceof HTMLSelectElement ||
      element instanceof HTMLTextAreaElement,
  );

/** All radio buttons of a group fail together; one message is enough. */
function speaksForItsGroup(control: Control): boolean {
  if (control.type !== 'radio') return true;
  const group = controlsOf(control.form).filter(
    ({ type, name }) => type === 'radio' && name === control.name,
  );
  return group.length === 0 || group[0] === control;
}
