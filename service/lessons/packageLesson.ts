import { familyFor, filesOf } from '@dovrane/engines/fonts/catalogue.ts';
import { iconSetPrefix, normalizeIconName } from '@dovrane/engines/icons/iconNames.ts';
import { findOutline } from '@dovrane/engines/icons/iconsInNode.ts';
import { barePath, filesOfLesson } from '@dovrane/engines/lessons/flow/files.ts';
import { readLesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { scoredKeys } from '@dovrane/engines/lessons/flow/scored.ts';
import { textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { themeOrDefault } from '@dovrane/engines/themes/findTheme.ts';
import { iconSetOf } from '@dovrane/engines/themes/iconsOfTheme.ts';
import { LESSON_FILE, LESSON_FOLDER } from '#lib/bridge/wire/lessonFiles.ts';
import type { ArtifactExport, ExportedArtifact, ReadFile } from '../area/artifactExport.ts';
import type { ArtifactFile } from '../artifacts/artifacts.ts';
import { MEGABYTE } from '../common/body.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import type { ZippedFile } from '../common/zipFile.ts';
import {
  fontFile,
  notBuilt,
  packPage,
  playerScript,
  type PackageFormat,
} from '../courses/packPage.ts';
import { jsonInPage, playerPage } from '../courses/playerPage.ts';
import { fontStyles } from '../looks/fontStyles.ts';
import { lessonIn, type StoredLesson } from './storedLesson.ts';
import { withTracksInside } from './tracksInside.ts';

/** Browsers need seconds to open more than that as one page. */
const MOST_IN_PAGE = 40 * MEGABYTE;

export interface LessonToPack {
  lesson: StoredLesson;
  /** Those beside it, by the paths under which it names them. Others are left out. */
  files: readonly ArtifactFile[];
}

/** A lesson that plays by itself: several files that belong together, or a single page. */
export async function packageLesson(
  { lesson: held, files }: LessonToPack,
  format: PackageFormat | 'html_single_file',
  { id, title, locale, client }: ExportedArtifact,
  read: ReadFile,
): Promise<readonly ZippedFile[] | Uint8Array | Refusal> {
  const stored = withTracksInside(held, (path) => {
    const file = files.find((one) => one.path === path);
    return file && read(file);
  });
  // What learners did is kept by the id of the lesson.
  const lesson = { ...stored, id: textIn(stored['id']) || id };
  const theme = textIn(stored['theme']);
  const page = {
    language: textIn(stored['locale']) || locale,
    title: textIn(stored['title']) || title,
    data: { id: 'lesson-data', content: lesson },
  };
  const named = new Set([...filesOfLesson(stored)].map(barePath));
  const beside = files.filter(({ path }) => named.has(path));
  const icons = `__DOVRANE_ICONIFY_SUBSET__=${jsonInPage(iconsOf(stored, theme))}`;
  const fonts = fontsOf(theme);
  const known = readLesson(stored);
  // It is large, and other lessons do without.
  const hasDiagram = known?.sections.some(({ blocks }) =>
    blocks.some(({ type }) => type === 'mermaid_diagram'),
  );
  const diagrams = hasDiagram ? await playerScript(client, 'diagrams') : undefined;
  if (hasDiagram && !diagrams) return notBuilt;

  if (format !== 'html_single_file') {
    const letters = await Promise.all(
      fonts.files.map(async (file) => ({
        name: `assets/${file}`,
        bytes: await fontFile(client, file),
      })),
    );
    const own: ZippedFile[] = [
      { name: 'assets/fonts.css', bytes: Buffer.from(fontStyles(fonts.families, (file) => file)) },
      { name: 'assets/icons.js', bytes: Buffer.from(icons) },
      // The player looks for it beside itself.
      ...(diagrams ? [{ name: 'player/diagrams.js', bytes: diagrams }] : []),
      ...letters,
    ];
    const taken = new Set(['index.html', 'imsmanifest.xml', ...own.map(({ name }) => name)]);
    const media = beside
      .filter(({ path }) => !taken.has(path))
      .map(({ path: name, sha256, size }) => ({ name, sha256, size }));
    const isScored = known !== undefined && scoredKeys(known).length > 0;
    const [styles, scripts] = [['assets/fonts.css'], ['assets/icons.js']];
    const packed = { ...page, id, isScored, styles, scripts, files: [...own, ...media] };
    return packPage({ ...packed, player: 'lesson' }, format, client);
  }

  if (beside.reduce((sum, { size }) => sum + size, 0) > MOST_IN_PAGE) {
    const why = 'That is too much for a single file. A folder has no such limit.';
    return refuse(413, why, { reason: 'export_too_large' });
  }
  const player = await playerScript(client, 'lesson');
  if (!player) return notBuilt;
  const within = beside.flatMap((file) => {
    const bytes = read(file);
    return bytes ? [[file.path, Buffer.from(bytes).toString('base64')]] : [];
  });
  const letters = new Map<string, string>();
  for (const file of fonts.files) {
    const bytes = await fontFile(client, file);
    letters.set(file, `data:font/ttf;base64,${bytes.toString('base64')}`);
  }
  const text = playerPage({
    ...page,
    styles: [{ text: fontStyles(fonts.families, (file) => letters.get(file) ?? '') }],
    scripts: [
      { text: icons },
      { text: `__DV_PACKAGE_FILES__=${jsonInPage(Object.fromEntries(within))}` },
      ...(diagrams ? [{ text: diagrams.toString() }] : []),
      { text: player.toString() },
    ],
  });
  return Buffer.from(text);
}

function fontsOf(theme: string) {
  const { heading, body, mono } = themeOrDefault(theme).fonts;
  const families = [...new Set([heading, body, mono])].filter(
    (name): name is string => Boolean(name) && name !== 'monospace',
  );
  return { families, files: [...new Set(families.flatMap((name) => filesOf(familyFor(name))))] };
}

/** The icons that authors chose. The player has those of its themes. */
function iconsOf(lesson: StoredLesson, theme: string) {
  const { provider, strokeWidth } = iconSetOf(theme);
  const names = new Set<string>();
  JSON.stringify(lesson, (member, value: unknown) => {
    if (member === 'icon' && typeof value === 'string') {
      names.add(normalizeIconName(value.trim().replaceAll('_', '-')));
    }
    return value;
  });
  const icons = [...names].flatMap((name) => {
    const outline = name && findOutline(provider, name, strokeWidth);
    return outline ? [[name, outline] as const] : [];
  });
  const prefix = iconSetPrefix(provider);
  return { [prefix]: { prefix, icons: Object.fromEntries(icons) } };
}

const packaged = (
  format: PackageFormat | 'html_single_file',
  ending: string,
  type = 'application/zip',
): ArtifactExport => ({
  kind: 'dvf',
  format,
  ending,
  type,
  async write(files, read, artifact) {
    const file = files.find(({ path }) => path === LESSON_FILE);
    const lesson = lessonIn(file && read(file));
    if (!lesson) return undefined;
    const beside = files
      .filter(({ path }) => path.startsWith(LESSON_FOLDER))
      .map((one) => ({ ...one, path: one.path.slice(LESSON_FOLDER.length) }));
    return packageLesson({ lesson, files: beside }, format, artifact, read);
  },
});

export const lessonPackages: readonly ArtifactExport[] = [
  { ...packaged('html_standalone', 'zip'), isMailed: true },
  packaged('scorm2004', 'scorm2004.zip'),
  packaged('scorm12', 'scorm12.zip'),
  packaged('cmi5', 'cmi5.zip'),
  packaged('html_single_file', 'html', 'text/html; charset=utf-8'),
];
