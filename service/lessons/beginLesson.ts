import { randomUUID } from 'node:crypto';
import { FLOW_PACKAGE } from '@dovrane/engines/lessons/flow/flowPackage.ts';
import { PACKAGE_MANIFEST } from '@dovrane/engines/office/openDvPackage.ts';
import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';
import type { ToolCall, ToolResult } from '../area/tool.ts';
import type { ArtifactFile } from '../artifacts/artifacts.ts';
import { endDocument, findBegun, makeDocument } from '../artifacts/writtenByRun.ts';
import { keepContent } from '../common/contents.ts';
import type { Service } from '../common/service.ts';
import { broughtFiles, pathInLesson } from './broughtFiles.ts';

interface LessonArgs {
  title: string;
  subtitle?: string | undefined;
  language?: string | undefined;
  theme?: string | undefined;
  cover?: { file: string; shows: string } | undefined;
  /** Each as "term: meaning". */
  glossary?: readonly string[] | undefined;
  /** Who gives one to whoever has gone through it all. */
  certificate?: string | undefined;
}

/** Makes a lesson without sections, which the person sees from then on. */
export function beginLesson(call: ToolCall, wanted: LessonArgs): ToolResult {
  const { service, run } = call;
  const { title, subtitle = '', language = run.locale, theme = '', cover } = wanted;
  const document = { title, kind: 'dvf', extension: 'json', mainFile: LESSON_FILE };
  const begun = findBegun(call, document);
  if (begun) return { ok: true, output: goOn(begun.id), made: madeOf(begun) };
  const { files, missing } = broughtFiles(call, cover ? [cover.file] : []);
  if (missing.length > 0) {
    return { ok: false, output: `There is no picture “${missing.join()}” in the conversation.` };
  }
  const id = randomUUID();
  const media = cover && { mode: 'asset', value: pathInLesson(cover.file), alt: cover.shows };
  const lesson = {
    id,
    title,
    subtitle,
    cover: media ? JSON.stringify(media) : '',
    coverStyle: media ? 'band' : 'waves',
    locale: language,
    theme,
    meta: metaOf(wanted),
    sections: [],
  };
  const own = [
    keptJson(service, PACKAGE_MANIFEST, { kind: FLOW_PACKAGE, entry: LESSON_FILE }),
    keptJson(service, LESSON_FILE, lesson),
    ...files,
  ];
  const made = madeOf({ id, title });
  return {
    ok: true,
    output: goOn(id),
    made,
    // With the second event the line of this step leads to the lesson, so that people can open it before it is written.
    store: () => [
      ...makeDocument(call, id, { ...document, files: () => own }),
      ...endDocument(call, made, { sections: 0, more: true }),
    ],
  };
}

function metaOf({ glossary = [], certificate }: LessonArgs) {
  const terms = glossary.flatMap((line) => {
    const [, term, definition] = /^([^:]+):(.+)$/s.exec(line) ?? [];
    return term && definition ? [[term.trim(), { definition: definition.trim() }] as const] : [];
  });
  return {
    ...(terms.length > 0 && { glossary: Object.fromEntries(terms) }),
    ...(certificate && { certificate: { issuer: certificate, requirePassing: false } }),
  };
}

const goOn = (id: string) =>
  `The lesson is there; its id is ${id}. Write its sections now, one a call.`;

export const madeOf = ({ id, title }: { id: string; title: string }) => ({
  artifactId: id,
  kind: 'flow',
  title,
});

export function keptJson(service: Service, path: string, value: unknown): ArtifactFile {
  const bytes = new TextEncoder().encode(JSON.stringify(value));
  return { path, sha256: keepContent(service, bytes), size: bytes.length };
}
