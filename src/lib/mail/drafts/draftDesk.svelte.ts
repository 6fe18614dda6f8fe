import { dismissToast, toast } from '@dovrane/ui';
import type { Component } from 'svelte';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import type { ReplyMode } from '#lib/bridge/wire/mailReplies.ts';
import type { DraftNews } from '#lib/activity/itemViews.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { currentQuarter } from '#lib/runs/pageClock.ts';
import { missingParts, type MailDraft, type MissingPart, type Sender } from '../mailDraft.ts';
import type { DraftChange, MailDraftContent, MailMessage, ScheduleSendResult } from '../records.ts';
import { mailOfDraft, readDraftContent } from './draftContent.ts';
import { DraftSaving } from './draftSaving.svelte.ts';
import { draftSendState, type DraftPayload, type DraftSendState } from './draftSendState.ts';
import { dropDraft, keepDraft } from './openDrafts.svelte.ts';
import { quoteTexts } from './quoteTexts.ts';
import { changeReply, outgoingMail, replyModeOf } from './replying.ts';
import { whyNotSent } from './whyNotSent.ts';

interface Begun {
  /** Null for a mail that is stored with its first words. */
  id: string | null;
  payload?: DraftPayload;
  /** The conversation that gets its files. */
  threadId?: string | null;
  /** It belongs to the person. */
  canSend: boolean;
  /** The mail that it answers. */
  answered?: Promise<MailMessage | null>;
  /** The item of that mail, for one that is not stored yet. */
  answers?: string | undefined;
}

/**
 * A mail that somebody reads, writes or sends, with all that belongs to it. It outlives the place where it stands: what is written in a
 * window goes on while other things are read.
 */
export class DraftDesk {
  id: string | null = $state.raw(null);
  payload: DraftPayload = $state.raw({});
  /** While it is written. */
  mail: MailDraft | undefined = $state();
  /** Draws the composer, once it is here. */
  Composer: Component<{ desk: DraftDesk }> | undefined = $state.raw();
  /** The mail that it answers, and what is known of it by now. */
  answered: Promise<MailMessage | null> = $state.raw(Promise.resolve(null));
  original: MailMessage | null = $state.raw(null);
  replyMode: ReplyMode = $state.raw('reply');
  accounts: readonly Sender[] = $state.raw([]);
  /** It is being sent, called back or put away. */
  busy = $state(false);
  error = $state('');
  /** Where the person allows what the mailbox refused. */
  consentHref: string | undefined = $state();
  /** How often somebody has looked whether it has left. */
  checks = $state(0);
  readonly threadId: string | null;
  readonly canSend: boolean;

  readonly saving = new DraftSaving({
    mail: () => this.mail,
    store: (change) => this.#store(change),
    failed: (failure) => this.#fail(failureText(failure)),
  });
  /** When it leaves by the clock of this device, for the send that was asked for here. */
  #deadline: { sendAt: number; at: number } | undefined = $state.raw();
  readonly #answers: string | undefined;
  readonly #places = new Set<(news: DraftNews) => void>();
  /** How often something was asked for here that changes how far it is. */
  #acts = 0;
  #failedToOpen = false;
  /** The message over the pages from which it can be called back. */
  #toast: number | undefined;

  constructor({ id, payload = {}, threadId = null, canSend, answered, answers }: Begun) {
    this.id = id;
    this.payload = payload;
    this.threadId = threadId;
    this.canSend = canSend;
    if (answered) this.answered = answered;
    this.#answers = answers;
    const { accountId } = readDraftContent(payload);
    // Whoever only writes along has no list of the mailboxes that it can leave from.
    if (accountId || !canSend) this.accounts = [{ id: accountId, label: '', email: '' }];
  }

  // No `$derived`: one stands still as soon as the component is gone in which it was made.
  get content(): MailDraftContent {
    return readDraftContent(this.payload);
  }

  get state(): DraftSendState {
    const { scheduledSendAt } = this.payload;
    if (typeof scheduledSendAt !== 'string') return draftSendState(this.payload, 0);
    const now = currentQuarter();
    return this.#deadline?.sendAt === Date.parse(scheduledSendAt)
      ? draftSendState(this.payload, Date.now(), this.#deadline.at)
      : draftSendState(this.payload, now);
  }

  get missing(): MissingPart[] {
    return missingParts(this.mail ?? mailOfDraft(this.content), this.accounts);
  }

  /** For a place where it is seen. Answers what to call when it is there no more. */
  show(tell: (news: DraftNews) => void): () => void {
    this.#places.add(tell);
    keepDraft(this);
    this.#endToast();
    void this.#readMailboxes();
    return () => {
      if (this.#places.delete(tell) && this.mail?.layout !== 'window') void this.#leave();
    };
  }

  /** Opens the composer, with what is stored or with the beginning of a new mail. */
  async edit(begun: Partial<MailDraft> = {}): Promise<void> {
    this.error = '';
    this.#failedToOpen = false;
    try {
      this.Composer ??= (await import('./DraftComposer.svelte')).default;
    } catch (failure) {
      console.warn('[mail]', failure);
      this.#failedToOpen = true;
      return this.#fail(translate('compose.openFailed'));
    }
    const layout = this.#places.size === 0 ? 'window' : 'inline';
    this.mail = { ...mailOfDraft(this.content), layout, ...begun };
    this.saving.begin();
    keepDraft(this);
    await this.#readMailboxes();
    this.original = await this.answered;
    if (!this.mail) return;
    this.replyMode = replyModeOf(this.mail, this.original, this.#ownAddresses);
  }

  /** Settles with whether everything is stored. */
  async save(): Promise<boolean> {
    return this.busy ? false : this.saving.store();
  }

  async close(): Promise<void> {
    if (!(await this.save())) return;
    this.#endWriting();
    if (this.#places.size === 0) dropDraft(this);
  }

  changeReplyMode(mode: ReplyMode): void {
    const { mail, original, replyMode } = this;
    if (!mail || !original) return;
    Object.assign(mail, changeReply(mail, original, [replyMode, mode], this.#ownAddresses));
    this.replyMode = mode;
  }

  /** Does again what went wrong. */
  retry(): Promise<void> {
    return this.#failedToOpen ? this.edit() : this.send();
  }

  /** What stands there is stored first: whoever calls the mail back finds it again. */
  async send(): Promise<void> {
    if (!hasBridge() || this.busy) return;
    if (this.missing.length > 0) return this.mail ? undefined : this.edit();
    await this.#act(async () => {
      // Nothing leaves without a draft, also when nobody has changed anything in it.
      if (!(await this.saving.store({ evenUnchanged: this.id === null }))) return;
      const { id } = this;
      if (id === null) return;
      const mail = await this.#outgoing();
      if (!mail) return this.#fail(translate('activity.draftOriginalUnread'));
      try {
        const bridge = getBridge();
        const answer = await bridge.invoke('cadence:scheduleSend', { id, ...mail });
        if (answer.state === 'unsupported') {
          await bridge.invoke('mail:send', { ...mail, draftId: id });
        }
        this.#noteSent(answer);
      } catch (failure) {
        const { text, consentHref } = whyNotSent(failure, mail.accountId);
        this.consentHref = consentHref;
        this.#fail(text);
      }
    });
  }

  /** Keeps a held mail from leaving, to write on. */
  async cancel(): Promise<void> {
    const { id } = this;
    if (id === null || !hasBridge() || this.busy) return;
    let isCancelled = false;
    await this.#act(async () => {
      try {
        const { state } = await getBridge().invoke('cadence:cancelSend', { id });
        isCancelled = state === 'cancelled';
      } catch (failure) {
        return this.#fail(failureText(failure));
      }
      if (!isCancelled) {
        this.#fail(translate('activity.draftAlreadyLeft'));
        return this.#tell('due');
      }
      const { scheduledSendAt: _cancelled, ...payload } = this.payload;
      this.payload = payload;
      this.#deadline = undefined;
      this.#tell('cancelled');
    });
    if (isCancelled) await this.edit();
  }

  /** Puts it in the bin, as it stands there. */
  async discard(): Promise<boolean> {
    if (!(await this.save())) return false;
    const { id } = this;
    const mark = (act: 'dismiss' | 'restore') =>
      getBridge().invoke('cadence:mark', { ids: id === null ? [] : [id], act });
    if (id !== null) {
      try {
        await mark('dismiss');
      } catch (failure) {
        this.#fail(failureText(failure));
        return false;
      }
      const restore = () =>
        void mark('restore').catch((failure: unknown) => toast(failureText(failure), 'bad'));
      const label = translate('activity.draftRestore');
      toast(translate('activity.draftDiscarded'), 'info', { label, run: restore });
    }
    this.#endWriting();
    this.#tell('discarded');
    if (this.#places.size === 0) dropDraft(this);
    return true;
  }

  /** Looks whether it has left. */
  async check(): Promise<void> {
    this.checks += 1;
    await this.#readAgain();
    if (this.state.kind !== 'leaving') this.#tell('due');
  }

  /** A list has told what it says. Lists may have been on their way while it was sent or called back here. */
  follow(payload: DraftPayload): void {
    if (sendPartOf(payload) === sendPartOf(this.payload)) this.payload = payload;
    else void this.#readAgain();
  }

  async #readAgain(): Promise<void> {
    const { id } = this;
    const acts = this.#acts;
    if (id === null || !hasBridge()) return;
    const item = await getBridge()
      .invoke('cadence:get', { id })
      // Whoever tells of the next change asks again.
      .catch(() => null);
    if (!item || this.busy || acts !== this.#acts) return;
    this.payload = item.payload;
    // Sent from somewhere else, it can't be written in any more.
    if (this.mail && this.state.kind !== 'draft') this.#endWriting();
  }

  get #ownAddresses(): string[] {
    return this.accounts.map(({ email }) => email);
  }

  async #readMailboxes(): Promise<void> {
    if (!this.canSend || !hasBridge()) return;
    try {
      const mailboxes = await getBridge().invoke('email:list', {});
      this.accounts = mailboxes.map(({ id, label, email }) => ({ id, label, email }));
    } catch (failure) {
      // The one that was chosen can be used all the same.
      console.warn('[mail]', failure);
    }
    if (this.mail?.accountId === '') {
      const isUntouched = this.saving.unsaved === '';
      this.mail.accountId = this.accounts[0]?.id ?? '';
      if (isUntouched) this.saving.begin();
    }
  }

  async #store(change: DraftChange): Promise<void> {
    const { id } = this;
    const answers = this.#answers;
    const item = await (id === null
      ? getBridge().invoke('cadence:createDraft', { ...change, ...(answers && { answers }) })
      : getBridge().invoke('cadence:editDraft', { id, ...change }));
    this.id = item.id;
    this.payload = item.payload;
    this.error = '';
    this.#tell('saved');
  }

  /** Undefined when it passes on a mail that cannot be read. */
  async #outgoing() {
    const mail = this.mail ? $state.snapshot(this.mail) : mailOfDraft(this.content);
    const original = mail.includeQuote ? await this.answered : this.original;
    const mode = this.mail ? this.replyMode : replyModeOf(mail, original, this.#ownAddresses);
    const { inReplyTo } = this.content;
    if (mode === 'forward' && mail.includeQuote && inReplyTo && !original) return undefined;
    return outgoingMail(mail, { mode, inReplyTo, original }, quoteTexts());
  }

  #noteSent(answer: ScheduleSendResult): void {
    const { sendFailure: _past, ...payload } = this.payload;
    if (answer.state === 'scheduled') {
      const { sendAt, secondsLeft } = answer;
      this.#deadline = { sendAt, at: Date.now() + secondsLeft * 1000 };
      this.payload = { ...payload, scheduledSendAt: new Date(sendAt).toISOString() };
      this.checks = 0;
    } else {
      const sentAt = answer.state === 'sent' ? answer.sentAt : Date.now();
      this.payload = { ...payload, sentAt: new Date(sentAt).toISOString() };
    }
    this.#endWriting();
    const isSeen = this.#places.size > 0;
    this.#tell('sent');
    if (isSeen) return;
    if (answer.state !== 'scheduled') toast(translate('activity.draftSent'));
    void this.#leave();
  }

  async #act(work: () => Promise<void>): Promise<void> {
    this.#acts += 1;
    this.busy = true;
    this.error = '';
    this.consentHref = undefined;
    this.#failedToOpen = false;
    try {
      await work();
    } finally {
      this.busy = false;
    }
  }

  #fail(text: string): void {
    this.error = text;
    if (this.#places.size === 0) toast(text, 'bad');
  }

  #tell(news: DraftNews): void {
    for (const tell of this.#places) tell(news);
  }

  /** The person reads something else. What could not be stored stays open, and is there when they come back. */
  async #leave(): Promise<void> {
    const isStored = await this.saving.store();
    if (this.#places.size > 0 || !isStored) return;
    this.#endWriting();
    const { state } = this;
    if (state.kind === 'held') this.#offerCancel(state.secondsLeft);
    else dropDraft(this);
  }

  /** Nothing shows the mail any more, but it can be called back all the same. */
  #offerCancel(secondsLeft: number): void {
    const callBack = { label: translate('activity.draftCancel'), run: () => void this.cancel() };
    const text = translate('activity.draftLeavesSoon');
    this.#endToast();
    const told = toast(text, 'info', callBack, { sticky: true });
    this.#toast = told;
    setTimeout(() => {
      // Called back, it may have been sent anew.
      if (this.#toast !== told) return;
      this.#endToast();
      if (this.#places.size === 0 && !this.mail) dropDraft(this);
    }, secondsLeft * 1000);
  }

  #endToast(): void {
    if (this.#toast !== undefined) dismissToast(this.#toast);
    this.#toast = undefined;
  }

  #endWriting(): void {
    this.mail = undefined;
    this.saving.end();
  }
}

const sendPartOf = ({ sentAt, scheduledSendAt, sendFailure }: DraftPayload) =>
  JSON.stringify([sentAt, scheduledSendAt, sendFailure].map((part) => part || null));
