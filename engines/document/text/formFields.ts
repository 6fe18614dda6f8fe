import type { XmlElement } from '../../office/xmlNodes.ts';
import { attribute, childOf, flagOf, valueOf, W } from '../file/names.ts';
import type { FormFieldRecord } from '../records.ts';
import type { Range, Reading } from './readParagraph.ts';

export interface FormField extends Range {
  /** The same for as long as the field is there. */
  key: string;
  name: string;
  kind: FormFieldRecord['kind'];
  isPlaceholder: boolean;
  readOnly: boolean;
  /** What people choose from. */
  items: string[];
}

/** The fields that people fill in: content controls, and the older ones, which are fields of the text. */
export function formFieldsIn({ text, spans, fields }: Reading): FormField[] {
  return [...spans, ...fields]
    .flatMap((range) => formFieldAt(range, text) ?? [])
    .toSorted((one, other) => one.from - other.from);
}

/** The properties of a control are those of the file, if no others are given. */
export function formFieldAt(
  range: Range,
  text: string,
  properties?: XmlElement,
): FormField | undefined {
  const { element } = range;
  const own = element.is(W, 'sdt') ? ofControl(element, properties) : ofField(element);
  const stored = range.stored ?? text.slice(range.from, range.to);
  return own && { ...range, ...own, isPlaceholder: own.isPlaceholder || isBlank(own.kind, stored) };
}

/** Whether a field that ends here was left to be filled in. */
export function isEmptyForm(element: XmlElement, stored: string): boolean {
  const own = element.is(W, 'sdt') ? ofControl(element) : ofField(element);
  return own !== undefined && isBlank(own.kind, stored);
}

/** Programs hold the place of the older fields with wide blanks. */
const isBlank = (kind: FormField['kind'], text: string) =>
  kind !== 'checkbox' && /^\u2002*$/.test(text);

const KINDS: Readonly<Record<string, FormField['kind']>> = {
  text: 'text',
  date: 'date',
  dropDownList: 'dropdown',
  comboBox: 'combo',
  checkbox: 'checkbox',
  richText: 'rich',
};
/** Controls that hold other things than words. */
const OTHERS =
  /^(?:picture|docPart(?:Obj|List)|citation|bibliography|equation|group|repeatingSection.*)$/;

type Own = Omit<FormField, keyof Range>;

function ofControl(control: XmlElement, properties = childOf(control, 'sdtPr')): Own | undefined {
  const children = properties?.elements() ?? [];
  if (children.some(({ local }) => OTHERS.test(local))) return undefined;
  const typed = children.find(({ local }) => KINDS[local] !== undefined);
  return {
    key: valueOf(properties, 'id') ?? '',
    name: valueOf(properties, 'alias') ?? valueOf(properties, 'tag') ?? '',
    kind: KINDS[typed?.local ?? ''] ?? 'rich',
    isPlaceholder: flagOf(properties, 'showingPlcHdr') ?? false,
    readOnly: isLocked(control),
    items: itemsOf(typed),
  };
}

/** Nobody may write in it. */
export const isLocked = (control: XmlElement) =>
  /^(?:c|sdtC)ontentLocked$/.test(valueOf(childOf(control, 'sdtPr'), 'lock') ?? '');

function ofField(begin: XmlElement): Own | undefined {
  const form = childOf(begin, 'ffData');
  const kind = childOf(form, 'checkBox')
    ? 'checkbox'
    : childOf(form, 'ddList')
      ? 'dropdown'
      : 'text';
  const name = valueOf(form, 'name') ?? '';
  return (
    form && {
      key: name,
      name,
      kind,
      isPlaceholder: false,
      readOnly: flagOf(form, 'enabled') === false,
      items: itemsOf(childOf(form, 'ddList')),
    }
  );
}

const itemsOf = (list: XmlElement | undefined) =>
  (list?.elements() ?? [])
    .filter(({ local }) => local === 'listItem' || local === 'listEntry')
    .map((item) =>
      ['displayText', 'value', 'val'].map((name) => attribute(item, name)).find(Boolean),
    )
    .filter((item) => item !== undefined);
