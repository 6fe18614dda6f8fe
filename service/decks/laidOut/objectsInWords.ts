import { panelObject, singleObject } from '@dovrane/engines/deck/composition/objects.ts';
import { listIn, recordIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { toJsonSchema } from '@valibot/to-json-schema';
import type * as v from 'valibot';

/** What a model reads of the objects of slides: a line for each kind, with its members and their usual values. */
export const objectsInWords = (): string =>
  [...singleObject.options, panelObject].map(kindInWords).join('\n');

/** What few agents need, and what is the same for all kinds. */
const LEFT_OUT = new Set(['visualStyle', 'glyph', 'iconSvg', 'url', 'src', 'maxAttemptsMessage']);

function kindInWords(kind: v.GenericSchema): string {
  const { properties } = toJsonSchema(kind, { typeMode: 'input', errorMode: 'ignore' });
  const { type, props } = recordIn(properties);
  const members = Object.entries(recordIn(recordIn(props)['properties']))
    .filter(([name]) => !LEFT_OUT.has(name) || recordIn(type)['const'] === 'embed')
    .map(([name, member]) => `${name}${valueInWords(member)}`);
  const name = String(recordIn(type)['const']);
  if (name === 'panel') members.push('children (objects that count from its corner)');
  return `- ${name}: ${members.join(', ')}`;
}

function valueInWords(schema: unknown): string {
  const { type, enum: among, items, properties, anyOf, default: usual } = recordIn(schema);
  if (Array.isArray(among)) return ` (${among.join(' | ')})`;
  if (Array.isArray(anyOf)) return valueInWords({ ...recordIn(anyOf[0]), default: usual });
  if (type === 'array') return ` (list${contentInWords(items)})`;
  if (type === 'object' && properties) return contentInWords(schema);
  if (usual !== undefined && !/^$|\(/.test(String(usual))) return ` (${String(usual)})`;
  if (type === 'number' || type === 'boolean') return ` (${type})`;
  return '';
}

function contentInWords(schema: unknown): string {
  const { type, items, properties, anyOf } = recordIn(schema);
  if (type === 'array') return ` of lists${contentInWords(items)}`;
  const first = recordIn(listIn(anyOf)[0] ?? schema);
  if (first['type'] !== 'object') return first['type'] === 'number' ? ' of numbers' : ' of texts';
  const members = Object.entries(recordIn(properties));
  return ` {${members.map(([name, member]) => `${name}${valueInWords(member)}`).join(', ')}}`;
}
