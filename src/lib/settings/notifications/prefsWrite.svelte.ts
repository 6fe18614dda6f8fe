import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { coalesce } from '#lib/bridge/access/sharedRuns.ts';
import type { NotificationPrefs } from '#lib/agenda/channels.ts';
import { failureKind } from '#lib/bridge/failures/failure.ts';
import { saveNotificationPrefs } from '#lib/agenda/notificationsClient.ts';

type Change = (prefs: NotificationPrefs) => NotificationPrefs;

/** After this many changes of others in a row, the person hears that it does not work. */
const ATTEMPTS = 5;

/**
 * The preferences with what the person has just chosen, which is stored in the background. All of
 * them are stored together; when another device changed some meanwhile, the choices are made anew on
 * top of those, so that nobody's are lost.
 */
export class PrefsWrite {
  failed = $state(false);
  #stored: NotificationPrefs;
  #changes = $state.raw<Change[]>([]);
  readonly #save = coalesce(() => this.#store());

  constructor(read: NotificationPrefs) {
    this.#stored = $state.raw(read);
  }

  get prefs(): NotificationPrefs {
    return applied(this.#stored, this.#changes);
  }

  /** Takes over what the page has read again. */
  follow(read: NotificationPrefs): void {
    this.#stored = read;
  }

  change(change: Change): void {
    this.failed = false;
    this.#changes = [...this.#changes, change];
    void this.#save();
  }

  async #store(): Promise<void> {
    const changes = this.#changes;
    if (changes.length === 0) return;
    try {
      this.#stored = await this.#storeOnto(this.#stored, changes);
    } catch {
      this.failed = true;
    }
    this.#changes = this.#changes.slice(changes.length);
  }

  async #storeOnto(stored: NotificationPrefs, changes: Change[]): Promise<NotificationPrefs> {
    let base = stored;
    for (let attempt = 1; ; attempt += 1) {
      try {
        return await saveNotificationPrefs(applied(base, changes));
      } catch (failure) {
        if (failureKind(failure) !== 'precondition_failed' || attempt === ATTEMPTS) throw failure;
        base = await getBridge().invoke('notificationPrefs:get');
      }
    }
  }
}

function applied(prefs: NotificationPrefs, changes: readonly Change[]): NotificationPrefs {
  return changes.reduce((changed, change) => change(changed), prefs);
}
