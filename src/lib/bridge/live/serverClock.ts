/** The service's clock, as far as the page can tell it from the times that the service names. */
export class ServerClock {
  /** The service's time minus the local one. */
  offsetMs = 0;

  observe(serverTime: string, localMs: number): void {
    const at = Date.parse(serverTime);
    if (!Number.isNaN(at)) this.offsetMs = at - localMs;
  }

  now(localMs: number): number {
    return localMs + this.offsetMs;
  }
}
