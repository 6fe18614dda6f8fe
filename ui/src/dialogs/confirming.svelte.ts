/** An act that waits until the person has confirmed it. */
export class Confirming<Subject> {
  readonly act: (subject: Subject) => Promise<unknown>;

  /** What is asked about; null while nothing is. */
  subject = $state.raw<Subject | null>(null);
  busy = $state(false);
  failed = $state(false);

  constructor(act: (subject: Subject) => Promise<unknown>) {
    this.act = act;
  }

  ask(subject: Subject): void {
    if (this.busy) return;
    this.subject = subject;
    this.failed = false;
  }

  cancel(): void {
    if (this.busy) return;
    this.subject = null;
    this.failed = false;
  }

  async confirm(): Promise<void> {
    if (this.subject === null || this.busy) return;
    this.busy = true;
    this.failed = false;
    try {
      await this.act(this.subject);
      this.subject = null;
    } catch {
      // The question stays, and says that it failed.
      this.failed = true;
    } finally {
      this.busy = false;
    }
  }
}
