import { redoRun, runsOf, undoRun, type Run } from '../../together/runs.ts';
import { DeckLearning } from './deckLearning.ts';
import { acceptAll } from './review/acceptAll.ts';
import { chatNow, say } from './review/chat.ts';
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
import { anchorToText } from './together/deckPresence.ts';
import { closeRun, openRun, openRuns } from './together/openRuns.ts';
import { joinPieces, updatesSince } from './together/updates.ts';

/** What several people do with a deck: their changes, their marks and remarks, and what their agents did. */
export class DeckTogether extends DeckLearning {
  /** To whom remarks and tracked changes are ascribed from now on; "agent" is the kind of agents. */
  setAuthor(name: string, id: string, kind: string): boolean {
    this.author = { name, id, kind };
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
    return cursorAnchor(this, slide, run, char);
  }

  /** `{ run, char }`; "" when its letter is gone. */
  cursorResolve(slide: number, anchor: Uint8Array): string {
    const place = resolveAnchor(this, slide, anchor);
    return place ? JSON.stringify(place) : '';
  }

  // Who is here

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

  // What agents did in one go

  openAgentRun(now: number): number {
    return openRun(this, now);
  }

  recordAgentRun(stamp: number, time: string): string {
    return closeRun(this, stamp, time);
  }

  /** `{ t }[]` */
  openRunsJson(): string {
    return JSON.stringify(openRuns(this));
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
    return JSON.stringify({ comments: commentsNow(this) });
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
    return addComment(this, { key: this.slideUid(slide), x, y, ...said }, this.author);
  }

  addReply(of: string, date: string, text: string, mentions: string, storedId?: string): string {
    const said = { date, text, mentions: JSON.parse(mentions), ...(storedId && { storedId }) };
    return addReply(this, { of, ...said }, this.author);
  }

  setCommentResolved(id: string, resolved: boolean): void {
    setResolved(this, id, resolved);
  }

  deleteComment(id: string): void {
    deleteComment(this, id);
  }

  /** Whether the comments of the file are kept where people talk about the deck. */
  isReviewImported(): boolean {
    return isReviewImported(this);
  }

  markReviewImported(): void {
    markReviewImported(this);
  }

  chatJson(): string {
    return JSON.stringify(chatNow(this));
  }

  /** The role is "agent" for the assistant. */
  addChatMessage(role: string, author: string, text: string): string {
    return say(this, { role, author, text });
  }

  // Tracked changes

  /** `RevisionRecord[]` */
  revisionsJson(): string {
    return JSON.stringify(revisionsNow(this));
  }

  /** Goes on with the revision `going`, if it is in the same text. */
  trackInsert(slide: number, run: number, char: number, text: string, going = ''): string {
    return trackInsert(this, [slide, run, char], text, this.author, going);
  }

  /** Begins a paragraph, which goes again when that revision is rejected. */
  trackSplit(slide: number, run: number, char: number, going: string): boolean {
    return trackSplit(this, [slide, run, char], going);
  }

  /** The same for letters that stay. What was only proposed goes at once: then there may be nothing to track. */
  trackDelete(slide: number, run: number, from: number, to: number, going = ''): string {
    return trackDelete(this, [slide, run, from, to], this.author, going);
  }

  /** Joins the paragraph of a run with the one before it, once somebody accepts it. */
  trackMerge(slide: number, run: number, going = ''): string {
    return trackMerge(this, [slide, run], this.author, going);
  }

  /** By the letters that follow it. */
  revExtend(id: string, text: string): boolean {
    return extendRevision(this, id, text);
  }

  revUpdate(id: string, slide: number, run: number, char: number, text: string): boolean {
    return moveRevision(this, id, [slide, run, char], text);
  }

  resolveRevision(id: string, accept: boolean): boolean {
    return resolveRevisions(this, accept, id);
  }

  resolveAllRevisions(accept: boolean): boolean {
    return resolveRevisions(this, accept);
  }

  /** A shape by its id, or the whole slide with 0. */
  proposeDeletion(key: string, shape: number, text: string): string {
    return proposeDeletion(this, { key, shape, text }, this.author);
  }

  /** `DeletionRecord[]` */
  deletionsJson(): string {
    return JSON.stringify(deletionsNow(this));
  }

  resolveDeletion(id: string, accept: boolean): boolean {
    return resolveDeletion(this, id, accept);
  }

  /** As an audience sees the deck, which knows no tracked text. */
  acceptAll(): void {
    acceptAll(this);
  }
}
