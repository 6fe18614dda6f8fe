import * as v from 'valibot';
import type { Form } from '../together/copy.ts';
import { findRange, markRange } from '../together/cursors.ts';
import { openDocument, seedDocument, type SharedDocument } from '../together/document.ts';
import { openHistory, type History } from '../together/history.ts';
import type { Frontiers, LoroDoc, LoroText } from '../together/loro.ts';
import { openPassage } from '../together/runs.ts';
import type { Version } from '../together/version.ts';
import { mergeTexts } from './mergeTexts.ts';
import {
  assetSchema,
  isHeldAsText,
  listOf,
  metaOf,
  metaSchema,
  TEXT,
  textIn,
  unixLines,
  type PageAsset,
  type PageFile,
  type PageMeta,
} from './pageParts.ts';
import { noteSpan, redoPageRun, runRecords, undoPageRun, type RunSpan } from './runRecords.ts';
import { MOST_TEXT_FILES } from './siteFiles.ts';
import { editsBetween } from './textEdits.ts';

export type { PageAsset, PageFile, PageMeta } from './pageParts.ts';

export const PAGE: Form = { letters: 'PAGE', major: 1, minor: 0 };

export interface AgentWrite {
  run: PageRun;
  files: readonly PageFile[];
}

export interface PageRun {
  key: string;
  /** The name that people see. */
  by: string;
  /** ISO time. */
  at: string;
  /** Tells the passages of a run apart. */
  part?: string;
}

/** The last merging of each path, for whoever tries the same again. */
export type MergeMemo = Map<string, { seen: string; live: string; next: string; merged: string }>;

/** In bytes, unless a single change is larger. */
const LARGEST_PIECE = 256 * 1024;
const options = { cap: LARGEST_PIECE };

/** Ordinary writes into a file, and what is typed in the code: who types there need not hear of it. */
const writesIn = (path: string) => `file ${path}`;
export const typingIn = (path: string) => `code ${path}`;

/**
 * A web page as several people and agents write it. All of its text files are shared texts, the others are only
 * named. Load the library of shared documents first.
 */
export class PageDoc {
  readonly document: SharedDocument;
  /** What somebody who writes whole files has seen last, by path. */
  readonly #copies: Map<string, string>;
  readonly #histories = new Map<string, History>();
  #keepsHistory = false;

  constructor(document: SharedDocument, copies = new Map<string, string>()) {
    this.document = document;
    this.#copies = copies;
  }

  /** Equal on every page and in the service, so that all of them merge into one. */
  static seed(meta: PageMeta, files: readonly PageFile[]): PageDoc {
    const texts = files.filter((file) => 'text' in file).length;
    if (texts > MOST_TEXT_FILES) {
      throw new Error(`${tooMany()}, this one has ${texts}`);
    }
    if (!files.some(({ path }) => path === meta.entry)) {
      throw new Error(`the entry ${meta.entry} is not among the files`);
    }
    const { entry, title, assetsDir } = meta;
    // In one order, whoever names the members.
    const members = Object.entries({ entry, title, assetsDir });
    const parts = files.map((file): [string, string | PageAsset] => {
      if ('text' in file) return [file.path, unixLines(file.text)];
      const { sha256, sizeBytes, mimeType } = file.asset;
      return [file.path, { sha256, sizeBytes, mimeType }];
    });
    const write = (loro: LoroDoc) => {
      for (const [name, value] of members) metaOf(loro).set(name, value);
      for (const [path, part] of parts) {
        listOf(loro).set(path, typeof part === 'string' ? TEXT : { ...part });
        if (typeof part === 'string' && part) textIn(loro, path).insert(0, part);
      }
    };
    const content = JSON.stringify([members, parts]);
    return new PageDoc(seedDocument(PAGE, { content, rises: 1, write }, options));
  }

  /** From a stored copy or the room's; undefined when it cannot be read. */
  static open(copy: Uint8Array): PageDoc | undefined {
    const document = openDocument(PAGE, copy, options);
    return document && new PageDoc(document);
  }

  get meta(): PageMeta {
    const meta = v.safeParse(metaSchema, metaOf(this.#loro).toJSON());
    return meta.success ? meta.output : { entry: '', title: '', assetsDir: null };
  }

  setMeta(meta: PageMeta): void {
    this.document.edit('meta', () => {
      for (const [name, value] of Object.entries(meta)) metaOf(this.#loro).set(name, value);
    });
  }

  /** Null for a path that holds none. */
  text(path: string): string | null {
    return this.sharedText(path)?.toString() ?? null;
  }

  /** For who binds an editor to it. */
  sharedText(path: string): LoroText | null {
    return listOf(this.#loro).get(path) === TEXT ? textIn(this.#loro, path) : null;
  }

  file(path: string): PageFile | null {
    const text = this.text(path);
    if (text !== null) return { path, text };
    const asset = v.safeParse(assetSchema, listOf(this.#loro).get(path));
    return asset.success ? { path, asset: asset.output } : null;
  }

  /** By path. */
  files(): PageFile[] {
    const paths = listOf(this.#loro).keys().toSorted();
    return paths.flatMap((path) => this.file(path) ?? []);
  }

  /** Of its text files. */
  textPaths(): string[] {
    const list = listOf(this.#loro);
    return list
      .keys()
      .filter((path) => list.get(path) === TEXT)
      .toSorted();
  }

  /** Puts a whole text there, with as little change as that takes. */
  setText(path: string, text: string, origin = writesIn(path)): void {
    const next = unixLines(text);
    if (!isHeldAsText(path, next)) {
      const how = 'is not held as text (its type or its size); write it as an asset';
      throw new Error(`${path} ${how}`);
    }
    const isNew = this.sharedText(path) === null;
    if (isNew && this.textPaths().length >= MOST_TEXT_FILES) throw new Error(tooMany());
    this.#edit(path, origin, () => {
      if (isNew) listOf(this.#loro).set(path, TEXT);
      const shared = textIn(this.#loro, path);
      shared.applyDelta(editsBetween(shared.toString(), next));
    });
  }

  setAsset(path: string, asset: PageAsset, origin = writesIn(path)): void {
    this.document.edit(origin, () => listOf(this.#loro).set(path, { ...asset }));
  }

  removeFile(path: string, origin = writesIn(path)): void {
    this.document.edit(origin, () => listOf(this.#loro).delete(path));
  }

  /** Marks the first and the last letter of a range; null for an empty one. */
  cursorsAround(path: string, from: number, to: number): { start: string; end: string } | null {
    const text = this.sharedText(path);
    return (text && markRange(text, from, to)) ?? null;
  }

  /** Where that range is now, its end exclusive; null when one of its ends is gone. */
  rangeOf(
    path: string,
    cursors: { start: string; end: string },
  ): { start: number; end: number } | null {
    const text = this.sharedText(path);
    const found = text && findRange(this.#loro, text, cursors);
    return found ? { start: found.from, end: found.to } : null;
  }

  /** Touches nothing around the range: what is marked there stays where it is, however alike the new text is. */
  rewrite(path: string, start: number, end: number, text: string): boolean {
    const before = this.text(path);
    if (before === null || start < 0 || end < start || end > before.length) return false;
    const put = unixLines(text);
    if (!isHeldAsText(path, before.slice(0, start) + put + before.slice(end))) return false;
    this.#edit(path, writesIn(path), () => {
      const edits = editsBetween(before.slice(start, end), put);
      textIn(this.#loro, path).applyDelta([...(start > 0 ? [{ retain: start }] : []), ...edits]);
    });
    return true;
  }

  /** What whoever writes whole files has read there: others' changes since then stay when they write. */
  noteCopy(path: string, text: string): void {
    this.#copies.set(path, unixLines(text));
  }

  /** How a text was at an earlier point, for an agent that was interrupted. */
  textAt(path: string, at: Frontiers): string | null {
    const then = new PageDoc(this.document.branch(at));
    const text = then.text(path);
    then.free();
    return text;
  }

  /** Writes a run's files, each merged with what people have written meanwhile; answers the paths that changed. */
  applyAgentWrite({ run, files }: AgentWrite, memo?: MergeMemo): string[] {
    const own = new PageDoc(openPassage(this.document, run), this.#copies);
    const spans = files.flatMap((file) => own.#takeFile(file, memo) ?? []);
    const passage = own.document.loro.peerIdStr;
    own.free();
    for (const span of spans) noteSpan(this.document, run.key, passage, span);
    return [...new Set(spans.map(({ path }) => path))];
  }

  #takeFile(file: PageFile, memo?: MergeMemo): RunSpan | undefined {
    const { path } = file;
    const before = this.#loro.frontiers();
    if ('asset' in file) {
      const known = this.file(path);
      if (known && 'asset' in known && known.asset.sha256 === file.asset.sha256) return undefined;
      this.setAsset(path, file.asset);
      return { path, before, after: this.#loro.frontiers() };
    }
    const merged = this.mergeFromCopy(path, file.text, undefined, memo);
    if (merged === 'unchanged') return undefined;
    if (merged) return merged;
    const isNew = this.text(path) !== unixLines(file.text);
    if (isNew) this.setText(path, file.text);
    this.noteCopy(path, file.text);
    return isNew ? { path, before, after: this.#loro.frontiers() } : undefined;
  }

  /** Merges a whole text that grew from the noted copy; null when there is none, or no such file. */
  mergeFromCopy(
    path: string,
    text: string,
    origin?: string,
    memo?: MergeMemo,
  ): 'unchanged' | RunSpan | null {
    const [seen, live, next] = [this.#copies.get(path), this.text(path), unixLines(text)];
    if (seen === undefined || live === null) return null;
    if (seen === next) return 'unchanged';
    const known = memo?.get(path);
    const isSame = known?.seen === seen && known.live === live && known.next === next;
    const merged = isSame ? known.merged : mergeTexts(seen, live, next);
    memo?.set(path, { seen, live, next, merged });
    if (!isHeldAsText(path, merged)) return null;
    const before = this.#loro.frontiers();
    if (merged !== live) this.setText(path, merged, origin);
    this.noteCopy(path, next);
    return merged === live ? 'unchanged' : { path, before, after: this.#loro.frontiers() };
  }

  /** What agents have written, run by run. */
  runs = () => runRecords(this.document);
  /** False when nothing was left to take back, or to put back. */
  undoRun = (key: string) => undoPageRun(this.document, key);
  redoRun = (key: string) => redoPageRun(this.document, key);

  /** From now on, what is written here can be undone file by file. */
  keepHistory(): void {
    this.#keepsHistory = true;
  }

  historyOf(path: string): History {
    const known = this.#histories.get(path);
    if (known) return known;
    const history = openHistory(this.document, [writesIn(path), typingIn(path)]);
    this.#histories.set(path, history);
    return history;
  }

  /** For a room, and for storing. */
  snapshot = () => this.document.copy();
  versionVector = () => this.document.version();
  importUpdates = (...pieces: Uint8Array[]) => this.document.take(...pieces);
  exportUpdatePieces = (since?: Uint8Array) => this.document.piecesSince(since);
  onLocalUpdate = (tell: (piece: Uint8Array) => void) => this.document.onPiece(tell);

  free(): void {
    for (const history of this.#histories.values()) history.free();
    this.document.free();
  }

  get #loro(): LoroDoc {
    return this.document.loro;
  }

  #edit(path: string, origin: string, write: () => void): void {
    // A history knows only what comes after it.
    if (this.#keepsHistory && origin === writesIn(path)) this.historyOf(path);
    this.document.edit(origin, write);
  }
}

/**
 * For a page whose room grew from other files: what was written here since then is written into the room's document
 * again.
 */
export function carryOver(from: PageDoc, into: PageDoc, since: Version | 'seed' = 'seed'): void {
  // Who has a light copy may not write.
  if (from.document.loro.isShallow()) return;
  const then = from.document.at(
    since,
    (loro) => new Map(from.textPaths().map((path) => [path, textIn(loro, path).toString()])),
  );
  for (const path of from.textPaths()) {
    const [before = '', own, room] = [then.get(path), from.text(path), into.text(path)];
    if (own === null || own === before) continue;
    into.setText(path, room === null ? own : mergeTexts(before, own, room));
  }
}

const tooMany = () => `a page holds at most ${MOST_TEXT_FILES} text files`;
