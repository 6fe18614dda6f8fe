import { test as journey } from './journey.ts';
import { startOwnService, type OwnService } from './service.ts';
import { startSpeechServer } from './speechServer.ts';

/** With a service that has what is said written down. */
export const test = journey.extend<object, { service: OwnService }>({
  service: [
    async ({ browser }, use) => {
      const speechServer = await startSpeechServer(browser);
      const service = await startOwnService(undefined, ['--transcribe', speechServer.address]);
      await use(service);
      await service.stop();
      await speechServer.stop();
    },
    { scope: 'worker' },
  ],
});
