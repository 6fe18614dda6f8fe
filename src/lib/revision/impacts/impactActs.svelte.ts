import { toast } from '@dovrane/ui';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { failureMessage } from '#lib/bridge/failures/failure.ts';
import { pageReloads } from '#lib/bridge/live/pageReloads.ts';
import { depImpact } from '#lib/core/loadKeys.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import type { Impact } from '../records.ts';

/** What can be decided about an impact, one thing at a time. Afterwards the page shows how it stands. */
export class ImpactActs {
  busy = $state(false);

  async #run(impact: Impact | null, act: (impactId: string) => Promise<void>): Promise<void> {
    if (!impact || this.busy || !hasBridge()) return;
    this.busy = true;
    try {
      await act(impact.id);
    } catch (failure) {
      toast(translate('impacts.failed'), 'bad', undefined, { detail: failureMessage(failure) });
    }
    this.busy = false;
    await pageReloads.invalidate(depImpact(impact.id));
  }

  applyOrDismissImpact(impact: Impact | null, how: 'apply' | 'dismiss'): Promise<void> {
    return this.#run(impact, async (impactId) => {
      if (how === 'dismiss') {
        await getBridge().invoke('impacts:dismiss', { impactId });
        toast(translate('impacts.dismissed'), 'good');
        return;
      }
      const { applied, skipped, copies } = await getBridge().invoke('impacts:apply', { impactId });
      const copied = copies > 1 ? 'impacts.appliedCopiesPlural' : 'impacts.appliedCopies';
      toast(
        translate('impacts.applied', { applied, skipped }),
        'good',
        undefined,
        copies > 0 ? { detail: translate(copied, { n: copies }) } : {},
      );
    });
  }

  notifyImpactCohort(impact: Impact | null): Promise<void> {
    return this.#run(impact, async (impactId) => {
      const { members } = await getBridge().invoke('impacts:notifyCohort', { impactId });
      toast(translate('impacts.cohortTold', { n: members }), 'good');
    });
  }
}
