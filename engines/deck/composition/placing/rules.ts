import { listIn, recordIn, textIn, type Stored } from '../../../lessons/kinds/members.ts';
import type { LayerInFile, LearningRecord } from '../../read/learningLayer.ts';
import { besideDeck } from '../../read/references.ts';
import type { CompositionObject } from '../objects.ts';
import type { Composition } from '../readComposition.ts';
import { blockId } from './drawAsked.ts';
import type { Sheet } from './sheet.ts';

/** What a deck keeps beside its slides: what they ask, its variables and rules, and its chapters. */
export function learningOf(composition: Composition, sheets: readonly Sheet[]): LayerInFile {
  const { slides, rest } = composition;
  const objects = sheets.flatMap(({ blocks }) => [...blocks]);
  const events = [
    ...hidden(sheets),
    ...rulesIn(rest['gameEvents'], '', undefined, sheets),
    ...slides.flatMap((slide, at) => {
      const sheet = sheets[at];
      if (!sheet) return [];
      return [
        ...rulesIn(slide['gameEvents'], sheet.key, sheet, sheets),
        ...allObjects(slide.objects).flatMap((object) =>
          rulesIn(object['gameEvents'], targetOn(sheet, object.id) ?? sheet.key, sheet, sheets),
        ),
      ];
    }),
  ];
  return {
    objects: numbered(objects),
    vars: numbered(variablesIn(rest)),
    events: numbered(events.map((rule, at) => [`r${at + 1}`, rule])),
    chapters: numbered(chaptersIn(slides)),
  };
}

const numbered = (records: readonly (readonly [id: string, record: LearningRecord])[]) =>
  Object.fromEntries(records.map(([id, record], at) => [id, { ...record, order: at + 1 }]));

/** With those in panels. */
export const allObjects = (objects: readonly CompositionObject[]): CompositionObject[] =>
  objects.flatMap((one) => [one, ...(one.type === 'panel' ? allObjects(one.props.children) : [])]);

/** How rules call an object of a slide: as its block, or by its shape. */
function targetOn(sheet: Sheet, id: string): string | undefined {
  const shape = sheet.shapes.get(id);
  if (shape === undefined) return undefined;
  const block = blockId(sheet, shape);
  return sheet.blocks.has(block) ? block : `${sheet.key}/${shape}`;
}

function rulesIn(
  events: unknown,
  carrier: string,
  own: Sheet | undefined,
  sheets: readonly Sheet[],
): LearningRecord[] {
  const named = (id: string) =>
    [own, ...sheets].map((sheet) => sheet && targetOn(sheet, id)).find(Boolean) ??
    slideOf(id, sheets);
  return listIn(events)
    .map(recordIn)
    .map((event) => {
      const target = textIn(event['target']);
      const { id: _, ...rule } = recordIn(renamed(event, named, sheets));
      return { conditions: [], ...rule, target: target ? (named(target) ?? target) : carrier };
    });
}

const slideOf = (id: string, sheets: readonly Sheet[]) =>
  sheets.find(({ slide }) => slide === id)?.key;

/** What actions show, hide or lead to has another name in a deck. */
function renamed(
  value: unknown,
  named: (id: string) => string | undefined,
  sheets: readonly Sheet[],
): unknown {
  if (Array.isArray(value)) return value.map((one) => renamed(one, named, sheets));
  if (typeof value !== 'object' || value === null) return value;
  const { kind } = recordIn(value);
  const own = (name: string, text: string) => {
    if (name === 'target') return named(text);
    if (name === 'id' && kind === 'goToSlideId') return slideOf(text, sheets);
    const isSound = kind === 'playSound' && (name === 'sound' || name === 'url');
    return isSound ? besideDeck(text) : undefined;
  };
  return Object.fromEntries(
    Object.entries(value).map(([name, one]) => [
      name,
      typeof one === 'string' ? (own(name, one) ?? one) : renamed(one, named, sheets),
    ]),
  );
}

/** The ids that rules bring into sight. */
export function revealedIn(value: unknown, found = new Set<string>()): Set<string> {
  if (Array.isArray(value)) for (const one of value) revealedIn(one, found);
  else if (typeof value === 'object' && value !== null) {
    const { kind, target } = recordIn(value);
    if (kind === 'show') found.add(textIn(target));
    for (const one of Object.values(value)) revealedIn(one, found);
  }
  return found;
}

/** What is not seen at first, and is shown by a rule or would be shown by whoever plays the deck. */
function hidden(sheets: readonly Sheet[]): LearningRecord[] {
  const targets = sheets.flatMap((sheet) =>
    allObjects(sheet.objects).flatMap(({ id, visible }) => {
      const target = visible ? undefined : targetOn(sheet, id);
      const isKnown = sheet.revealed.has(id) || sheet.blocks.has(target ?? '');
      return target !== undefined && isKnown ? target : [];
    }),
  );
  const actions = targets.map((target) => ({ kind: 'hide', target }));
  return targets.length > 0
    ? [{ trigger: 'sessionStart', target: '', conditions: [], actions }]
    : [];
}

const KINDS: Readonly<Record<string, string>> = { number: 'number', boolean: 'bool' };

function variablesIn({ varDeclarations, gameVars }: Stored): [string, LearningRecord][] {
  const values = new Map(Object.entries(recordIn(gameVars)));
  const textOf = (value: unknown) => (Array.isArray(value) ? value.join(',') : textIn(value));
  const declared = listIn(varDeclarations).map(recordIn);
  const names = new Set(declared.map(({ name }) => textIn(name)));
  const all = [
    ...declared.map(({ name, kind, initial }) => {
      const own = textIn(name);
      return { name: own, kind: textIn(kind, 'text'), initial: textOf(values.get(own) ?? initial) };
    }),
    ...[...values]
      .filter(([name]) => !names.has(name))
      .map(([name, value]) => {
        const kind = Array.isArray(value) ? 'list' : (KINDS[typeof value] ?? 'text');
        return { name, kind, initial: textOf(value) };
      }),
  ];
  return all
    .filter(({ name }) => name !== '')
    .map((variable, at): [string, LearningRecord] => [`v${at + 1}`, variable]);
}

/** Each goes on until the next one begins. */
function chaptersIn(slides: Composition['slides']): [string, LearningRecord][] {
  const starts = [...slides.keys()].filter((at) => slides[at]?.['chapterAnchor'] !== undefined);
  return starts.map((start, order) => {
    const { id, name } = recordIn(slides[start]?.['chapterAnchor']);
    const end = starts[order + 1] ?? slides.length;
    const numbers = Array.from({ length: end - start }, (_, at) => start + at);
    const title = textIn(name) || slides[start]?.title || `${order + 1}`;
    return [textIn(id) || `c${order + 1}`, { name: title, slides: numbers }];
  });
}
