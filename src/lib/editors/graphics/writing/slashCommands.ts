import type { TextEngine } from '@dovrane/engines/graphics/canvas/canvasEngine.ts';
import type { Look } from '@dovrane/engines/graphics/canvas/writeText.ts';
import { readingMinutes, wordCount } from '@dovrane/engines/graphics/typing/countWords.ts';
import { boldRuns, CODE, headingLook } from '@dovrane/engines/graphics/typing/looks.ts';
import { markdownOfText } from '@dovrane/engines/graphics/typing/markdownText.ts';
import { writingOf } from '@dovrane/engines/graphics/typing/writing.ts';
import { copyText } from '@dovrane/ui/copying/copyText.ts';
import { foldDiacritics } from '@dovrane/ui/text/foldDiacritics.ts';
import { slashTrigger } from './triggers.ts';

export interface SlashCommand {
  id: string;
  label: string;
  hint: string;
  icon: string;
  keywords: readonly string[];
  /** Takes away what has called it, and does what it says. */
  run: (engine: TextEngine) => void | Promise<void>;
}

export interface SlashOptions {
  openLink?: () => void;
  toggleOutline?: () => void;
  /** What is counted. */
  labels?: { words: string; minutes: string };
  /** What commands are called; French ones stand in for what is missing. */
  names?: Readonly<Record<string, string>>;
}

/** What "/" offers while somebody writes. */
export function slashCommands({
  openLink,
  toggleOutline,
  labels = { words: 'mots', minutes: 'min' },
  names = {},
}: SlashOptions = {}): SlashCommand[] {
  const commands: (SlashCommand | undefined)[] = [
    ...[1, 2, 3].map((level) => heading(level, names[`h${level}`])),
    command('bullet', 'Liste à puces', '•', '•', 'bullet puces liste list', (engine) =>
      engine.editorInsert('• '),
    ),
    command('numbered', 'Liste numérotée', '1.', '1', 'numbered ordered ordre numero', (engine) =>
      engine.editorInsert('1. '),
    ),
    command('divider', 'Séparateur', '—', '—', 'divider separator rule hr', (engine) =>
      engine.editorInsert('\n———\n'),
    ),
    command('code', 'Code en ligne', '</>', '{}', 'code monospace', (engine) =>
      insertDressed(engine, 'code', CODE),
    ),
    openLink && command('link', 'Lien', 'URL', '🔗', 'link url lien', openLink),
    command(
      'wordcount',
      'Comptage de mots',
      'Σ',
      'Σ',
      'wordcount count mots words lecture reading wc',
      (engine) => {
        const text = writingOf(engine)?.text ?? '';
        const [words, minutes] = [wordCount(text), readingMinutes(text)];
        engine.editorInsert(`${words} ${labels.words} · ${minutes} ${labels.minutes}`);
      },
    ),
    toggleOutline &&
      command(
        'outline',
        'Plan du document',
        'TOC',
        '≡',
        'outline toc plan sommaire navigation',
        toggleOutline,
      ),
    command(
      'export-md',
      'Exporter en Markdown',
      'md',
      '↧',
      'export markdown md copy sauvegarder save',
      exportMarkdown,
    ),
  ];
  return commands
    .filter((one) => one !== undefined)
    .map((one) => ({ ...one, label: names[one.id] ?? one.label }));
}

/** By any part of their names, whatever the accents. */
export function findSlashCommands(
  commands: readonly SlashCommand[],
  query: string,
): SlashCommand[] {
  const sought = foldDiacritics(query);
  return commands.filter(({ label, keywords }) =>
    [label, ...keywords].some((name) => foldDiacritics(name).includes(sought)),
  );
}

function command(
  id: string,
  label: string,
  hint: string,
  icon: string,
  keywords: string,
  act: SlashCommand['run'],
): SlashCommand {
  const run: SlashCommand['run'] = (engine) => {
    const trigger = slashTrigger(engine);
    const [, caret] = engine.editorSelectionRange();
    if (trigger && caret !== undefined) {
      engine.editorSetSelection(trigger.at, caret);
      engine.editorInsert('');
    }
    return act(engine);
  };
  return { id, label, hint, icon, keywords: keywords.split(' '), run };
}

function heading(level: number, label = `Titre ${level}`): SlashCommand {
  const keywords = `heading title titre h${level}`;
  return command(`h${level}`, label, `H${level}`, 'T', keywords, (engine) => {
    const { fontSize = 16 } = writingOf(engine)?.shape ?? {};
    insertDressed(engine, label, headingLook(level, fontSize));
  });
}

/** It stays chosen, so that the next letters take its place. */
function insertDressed(engine: TextEngine, text: string, look: Look): void {
  engine.editorInsert(text);
  const [, end = 0] = engine.editorSelectionRange();
  engine.editorSetSelection(end - text.length, end);
  for (const [name, value] of Object.entries(look)) {
    engine.editorApplyToSelection(name, String(value));
  }
}

/** To the clipboard; where that is closed, into the text. */
async function exportMarkdown(engine: TextEngine): Promise<void> {
  const writing = writingOf(engine);
  if (!writing) return;
  const { id, text, shape } = writing;
  const markdown = markdownOfText(text, boldRuns(shape), shape.fontSize);
  if (await copyText(markdown)) return;
  if (engine.editingShapeId() === id) engine.editorInsert(`\n${markdown}`);
}
