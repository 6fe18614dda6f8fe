import { freshPeer } from '../../together/peers.ts';
import { redoRun, runsOf, undoRun, type Run } from '../../together/runs.ts';
import { DeckLearning } from './deckLearning.ts';
import { putRecord, recordsOf } from './learning/records.ts';
import { NOBODY, type Author } from './review/author.ts';
import {
  addComment,
  addReply,
  commentsNow,
  deleteComment,
  isReviewImported,
  markReviewImported,
  setResolved,
} from './review/comments.ts';
import { deletionsNow, proposeDeletion, resolveDeletion } from './review/deletions.ts';
import {
  extendRevision,
  moveRevision,
  resolveRevisions,
  trackDelete,
  trackInsert,
  trackMerge,
  trackSplit,
} from './review/revisions.ts';
import { revisionsNow } from './review/revisionsNow.ts';
import { cursorAnchor, resolveAnchor } from './together/anchors.ts';
import { anchorToText, openDeckPresence, type DeckPresence } from './together/deckPresence.ts';
import { closeRun, openRun, openRuns } from './together/openRuns.ts';
import { joinPieces, updatesSince } from './together/updates.ts';

/** What several people do with a deck: their changes, their marks and remarks, and what their agents did. */
export class DeckTogether extends DeckLearning {
  #author: Author = NOBODY;
  #peer = freshPeer();
  #presence: DeckPresence | undefined;

  /** To whom remarks and tracked changes are ascribed from now on; "agent" is the kind of agents. */
  setAuthor(name: string, id: string, kind: string): boolean {
    this.#author = { name, id, kind };
    return true;
  }

  // Changes as they travel

  /** Equal for decks that know the same. */
  oplogVvBytes(): Uint8Array {
    return this.document.version();
  }

  exportUpdatesFrom(version: Uint8Array): Uint8Array {
    return updatesSince(this.document, version);
  }

  /** For `cutPieces`. */
  exportUpdatePieces(version: Uint8Array): Uint8Array {
    return joinPieces(this.document.piecesSince(version));
  }

  /** "changed", "unchanged", or "refused" for what is damaged or belongs to another deck. */
  importUpdates(...updates: Uint8Array[]): 'changed' | 'unchanged' | 'refused' {
    return this.document.take(...updates);
  }

  /** A place in a text that stays with its letters. */
  cursorAnchor(slide: number, run: number, char: number): Uint8Array | undefined {
    return cursorAnchor(this.writer, slide, run, char);
  }

  /** `{ run, char }`; "" when its letter is gone. */
  cursorResolve(slide: number, anchor: Uint8Array): string {
    const place = resolveAnchor(this.writer, slide, anchor);
    return place ? JSON.stringify(place) : '';
  }

  // Who is here

  /** By this number the others know a page. What is written has another one, which is new with each opening. */
  setPeerId(peer: string): void {
    this.#presence?.close();
    this.#presence = undefined;
    this.#peer = BigInt(peer);
  }

  get presence(): DeckPresence {
    return (this.#presence ??= openDeckPresence(this.#peer));
  }

  /** Answers the message that tells the others where somebody is; without an anchor, only on which slide. */
  setPresenceAnchor(
    slide: number,
    anchor: Uint8Array,
    name: string,
    color: string,
    id = '',
  ): Uint8Array {
    const caret = anchor.length > 0 ? { caret: anchorToText(anchor) } : {};
    const person = { name, color, ...(id && { id }) };
    return this.presence.set({ ...person, slide: this.slideUid(slide), ...caret });
  }

  override free(): void {
    this.#presence?.close();
    super.free();
  }

  // What agents did in one go

  openAgentRun(now: number): number {
    return openRun(this.writer, now);
  }

  recordAgentRun(stamp: number, time: string): string {
    return closeRun(this.writer, stamp, time);
  }

  /** `{ t }[]` */
  openRunsJson(): string {
    return JSON.stringify(openRuns(this.writer));
  }

  /** The oldest first. */
  agentRuns(): Run[] {
    return runsOf(this.document);
  }

  /** Takes back all that a run wrote, and nothing else. */
  revertAgentRun(key: string): boolean {
    return undoRun(this.document, key);
  }

  restoreAgentRun(key: string): boolean {
    return redoRun(this.document, key);
  }

  // Remarks

  /** `{ comments: CommentRecord[] }` */
  reviewJson(): string {
    return JSON.stringify({ comments: commentsNow(this.writer) });
  }

  /** At a place on the slide, in EMU. Files name it by its `storedId`, if it is also kept elsewhere. */
  addComment(
    slide: number,
    x: number,
    y: number,
    date: string,
    text: string,
    mentions: string,
    storedId?: string,
  ): string {
    const said = { date, text, mentions: JSON.parse(mentions), ...(storedId && { storedId }) };
    return addComment(this.writer, { key: this.slideUid(slide), x, y, ...said }, this.#author);
  }

  addReply(of: string, date: string, text: string, mentions: string, storedId?: string): string {
    const said = { date, text, mentions: JSON.parse(mentions), ...(storedId && { storedId }) };
    return addReply(this.writer, { of, ...said }, this.#author);
  }

  setCommentResolved(id: string, resolved: boolean): void {
    setResolved(this.writer, id, resolved);
  }

  deleteComment(id: string): void {
    deleteComment(this.writer, id);
  }

  /** Whether the comments of the file are kept where people talk about the deck. */
  isReviewImported(): boolean {
    return isReviewImported(this.writer);
  }

  markReviewImported(): void {
    markReviewImported(this.writer);
  }

  chatJson(): string {
    return JSON.stringify(recordsOf(this.writer, 'chat'));
  }

  /** The role is "agent" for the assistant. */
  addChatMessage(role: string, author: string, text: string): string {
    if (text.trim() === '') return '';
    return putRecord(this.writer, 'chat', { role, author, text, date: new Date().toISOString() });
  }

  // Tracked changes

  /** `RevisionRecord[]` */
  revisionsJson(): string {
    return JSON.stringify(revisionsNow(this.writer));
  }

  /** Goes on with the revision `going`, if it is in the same text. */
  trackInsert(slide: number, run: number, char: number, text: string, going = ''): string {
    return trackInsert(this.writer, [slide, run, char], text, this.#author, going);
  }

  /** Begins a paragraph, which goes again when that revision is rejected. */
  trackSplit(slide: number, run: number, char: number, going: string): boolean {
    return trackSplit(this.writer, [slide, run, char], going);
  }

  /** The same for letters that stay. What was only proposed goes at once: then there may be nothing to track. */
  trackDelete(slide: number, run: number, from: number, to: number, going = ''): string {
    return trackDelete(this.writer, [slide, run, from, to], this.#author, going);
  }

  /** Joins the paragraph of a run with the one before it, once somebody accepts it. */
  trackMerge(slide: number, run: number, going = ''): string {
    return trackMerge(this.writer, [slide, run], this.#author, going);
  }

  /** By the letters that follow it. */
  revExtend(id: string, text: string): boolean {
    return extendRevision(this.writer, id, text);
  }

  revUpdate(id: string, slide: number, run: number, char: number, text: string): boolean {
    return moveRevision(this.writer, id, [slide, run, char], text);
  }

  resolveRevision(id: string, accept: boolean): boolean {
    return resolveRevisions(this.writer, accept, id);
  }

  resolveAllRevisions(accept: boolean): boolean {
    return resolveRevisions(this.writer, accept);
  }

  /** A shape by its id, or the whole slide with 0. */
  proposeDeletion(key: string, shape: number, text: string): string {
    return proposeDeletion(this.writer, { key, shape, text }, this.#author);
  }

  /** `DeletionRecord[]` */
  deletionsJson(): string {
    return JSON.stringify(deletionsNow(this.writer));
  }

  resolveDeletion(id: string, accept: boolean): boolean {
    return resolveDeletion(this.writer, id, accept);
  }

  /** As an audience sees the deck, which knows no tracked text. */
  acceptAll(): void {
    resolveRevisions(this.writer, true);
    for (const { id } of deletionsNow(this.writer)) resolveDeletion(this.writer, id, true);
  }
}
