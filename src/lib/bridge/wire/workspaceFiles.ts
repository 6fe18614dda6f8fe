import * as v from 'valibot';

/** Folders that programs fill for themselves: a conversation never keeps what is in them. */
export const IGNORED_WORKSPACE_DIRS = [
  'node_modules',
  '__pycache__',
  '.venv',
  'venv',
  '.mypy_cache',
  '.pytest_cache',
  '.ruff_cache',
  '.cache',
  '.svelte-kit',
  '.next',
  '.turbo',
  '.tasks',
] as const;

const ignored: ReadonlySet<string> = new Set(IGNORED_WORKSPACE_DIRS);

export function isIgnoredWorkspacePath(path: string): boolean {
  return path.split('/').some((segment) => ignored.has(segment));
}

/** So many files are told at once. */
export const MAX_PUSHED_FILES = 50;

const count = v.pipe(v.number(), v.integer(), v.minValue(0));

/** What "sandbox.files_pushed" tells: which files a run gave to its conversation, and how many it did not. */
export const filesPushedSchema = v.object({
  files: v.pipe(
    v.array(
      v.object({
        /** Within the workspace. */
        relPath: v.pipe(v.string(), v.minLength(1), v.maxLength(1024)),
        sha256: v.pipe(v.string(), v.regex(/^[0-9a-f]{64}$/)),
        sizeBytes: count,
        mimeType: v.optional(v.pipe(v.string(), v.maxLength(255))),
      }),
    ),
    v.maxLength(MAX_PUSHED_FILES),
  ),
  skipped: v.object({ ignored: count, tooLarge: count }),
});

export type FilesPushed = v.InferOutput<typeof filesPushedSchema>;
export type PushedFile = FilesPushed['files'][number];
