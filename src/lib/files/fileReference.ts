import type { ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { isIgnoredWorkspacePath } from '#lib/bridge/wire/workspaceFiles.ts';
import { artifactIdInPath, sandboxRelative } from '#lib/bridge/wire/workspacePaths.ts';
import { isHtmlPage, type FileKinds } from './fileKinds.ts';

/** A file as a run, a message or a list names it. */
export interface NamedReference {
  path?: string | undefined;
  line?: number | undefined;
  mime?: string | undefined;
  artifactId?: ArtifactId | undefined;
  /** What it is called there. */
  label?: string | undefined;
  /** Whose workspace it is in, where that is not the one of the page. */
  threadId?: string | undefined;
}

export type RefusedReference = 'escapes-workspace' | 'not-kept-by-the-thread';

/** What a reference leads to. */
export type FileReference =
  | { kind: 'artifact'; artifactId: ArtifactId }
  | { kind: 'none' }
  | { kind: 'refused'; reason: RefusedReference }
  | { kind: 'markdown'; path: string; line?: number }
  | { kind: 'presentation' | 'flow' | 'page' | 'file'; path: string }
  | { kind: 'file-text'; path: string; line: number };

export function resolveFileReference(
  { path, line, mime, artifactId }: Omit<NamedReference, 'label' | 'threadId'>,
  kinds: FileKinds,
): FileReference {
  if (artifactId) return { kind: 'artifact', artifactId };
  if (!path || path.includes('\n')) return { kind: 'none' };
  const normal = normalizeWorkspacePath(path);
  if (!normal.ok) return { kind: 'refused', reason: 'escapes-workspace' };
  const file = normal.path;
  if (file === '' || file === '/') return { kind: 'none' };
  const owner = artifactIdInPath(file);
  if (owner) return { kind: 'artifact', artifactId: owner };
  if (isIgnoredWorkspacePath(sandboxRelative(file))) {
    return { kind: 'refused', reason: 'not-kept-by-the-thread' };
  }
  const at = typeof line === 'number' && line > 0 ? { line } : undefined;
  if (kinds.isMarkdown(file, mime)) return { kind: 'markdown', path: file, ...at };
  if (kinds.isPresentation(file, mime)) return { kind: 'presentation', path: file };
  if (kinds.isFlow(file, mime)) return { kind: 'flow', path: file };
  if (isHtmlPage(file, mime) && !at) return { kind: 'page', path: file };
  if (at && kinds.fileKind(file, mime) === 'text') return { kind: 'file-text', path: file, ...at };
  return { kind: 'file', path: file };
}

/** Takes the detours out of a path; it may not lead above where it begins. */
export function normalizeWorkspacePath(path: string): { ok: true; path: string } | { ok: false } {
  const steps: string[] = [];
  for (const step of path.split(/[/\\]/)) {
    if (step === '' || step === '.') continue;
    if (step !== '..') steps.push(step);
    else if (steps.pop() === undefined) return { ok: false };
  }
  return { ok: true, path: (/^[/\\]/.test(path) ? '/' : '') + steps.join('/') };
}
