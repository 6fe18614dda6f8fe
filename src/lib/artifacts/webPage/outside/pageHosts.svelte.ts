import { toast } from '@dovrane/ui';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { AllowedHost, Outside } from '#lib/bridge/wire/outsideHosts.ts';

type Answer = Promise<{ hosts: readonly AllowedHost[] }>;

/** From where a page loads something as well. */
export interface LoadedHost {
  host: string;
  takeBack(): void;
}

/** The other hosts that a web page may load from, for everybody who looks at it. */
export class PageHosts {
  readonly #artifactId: string;
  readonly #onChange: () => void;
  #allowed = $state.raw<readonly AllowedHost[]>();
  busy = $state(false);

  /** After each change the page has to be loaded anew. */
  constructor(artifactId: string, onChange: () => void) {
    this.#artifactId = artifactId;
    this.#onChange = onChange;
  }

  /** An allowed host can send on to another one, which nobody learns of. */
  has = ({ host, kind }: Outside): boolean =>
    this.#allowed?.some((one) => one.host === host && (one.framed || kind !== 'pages')) ?? false;

  /** For the menu of who may write in the page. */
  get loaded(): LoadedHost[] {
    return (this.#allowed ?? []).map(({ host }) => ({
      host,
      takeBack: () => void this.#takeBack(host),
    }));
  }

  /** Answers how to stop. */
  follow(): () => void {
    const artifactId = this.#artifactId;
    getBridge()
      .invoke('artifact:allowedHosts', { artifactId })
      // What came meanwhile is newer.
      .then(({ hosts }) => (this.#allowed ??= hosts))
      .catch((failure: unknown) => console.warn('[web page]', failure));
    return onLive('page.hosts', (event) => {
      if (event.artifactId === bareArtifactId(artifactId)) this.#take(event.hosts);
    });
  }

  allow = (outside: readonly Outside[]): Promise<void> =>
    this.#change(
      getBridge().invoke('artifact:allowHosts', { artifactId: this.#artifactId, outside }),
    );

  #takeBack = (host: string): Promise<void> =>
    this.#change(
      getBridge().invoke('artifact:takeBackHost', { artifactId: this.#artifactId, host }),
    );

  async #change(answer: Answer): Promise<void> {
    this.busy = true;
    try {
      this.#take((await answer).hosts);
    } catch (failure) {
      toast(failureText(failure), 'bad');
    }
    this.busy = false;
  }

  /** The answer and the live event say the same. */
  #take(hosts: readonly AllowedHost[]): void {
    if (JSON.stringify(hosts) === JSON.stringify(this.#allowed)) return;
    this.#allowed = hosts;
    this.#onChange();
  }
}
