import type { XmlElement } from '../office/xmlNodes.ts';
import type { FieldRecord, FormFieldRecord } from './records.ts';
import type { Paragraph, Story } from './story.ts';
import type { Block } from './text/blocks.ts';
import { readCode } from './text/fieldCodes.ts';
import { formFieldAt, formFieldsIn, type FormField } from './text/formFields.ts';
import type { Nodes } from './text/nodes.ts';
import type { Field } from './text/readParagraph.ts';

/** The fields that begin in each of these blocks, those in the cells of its tables too. */
export function fieldsIn(
  story: Story,
  blocks: readonly Block[],
): { record: FieldRecord; field: Field; paragraph: XmlElement }[] {
  return blocks.flatMap(({ node }, block) =>
    paragraphsOf(story, node)
      .flatMap(({ reading, node: paragraph }) =>
        reading.fields
          .toSorted((one, other) => one.from - other.from || one.to - other.to)
          .map((field) => ({ field, paragraph })),
      )
      .map(({ field, paragraph }, ord) => {
        const instr = field.code.trim();
        return { record: { kind: readCode(instr).kind, instr, block, ord }, field, paragraph };
      }),
  );
}

/** Of a block; all of those of a table. */
export function paragraphsOf(story: Story, node: XmlElement): Paragraph[] {
  const own = story.paragraph(node);
  if (own) return [own];
  const cells = story.table(node)?.grid.cells ?? [];
  return cells.flatMap((cell) =>
    story.blocks(cell.node).blocks.flatMap((block) => paragraphsOf(story, block.node)),
  );
}

const characters = (text: string) => Array.from(text).length;

/** What people can fill in. A control around a whole paragraph is one too. */
export function formFieldsOf({ reading }: Paragraph, { within }: Block, nodes: Nodes): FormField[] {
  const { text } = reading;
  const element = within.at(-1);
  const range = element && { element, from: 0, to: text.length };
  const whole = range && formFieldAt(range, text, nodes.properties(element));
  const isField = whole && (whole.kind !== 'rich' || whole.isPlaceholder);
  return [...(isField ? [whole] : []), ...formFieldsIn(reading)];
}

export function formFieldRecords(
  paragraph: Paragraph,
  block: Block,
  nodes: Nodes,
): FormFieldRecord[] {
  const { text } = paragraph.reading;
  return formFieldsOf(paragraph, block, nodes).map((field) => ({
    key: field.key,
    name: field.name,
    kind: field.kind,
    placeholder: field.isPlaceholder,
    readOnly: field.readOnly,
    from: characters(text.slice(0, field.from)),
    to: characters(text.slice(0, field.to)),
    ...(field.items.length > 0 && { items: field.items }),
  }));
}
