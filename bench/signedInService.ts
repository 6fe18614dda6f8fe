import type { Browser, BrowserContextOptions } from 'playwright';
import { signIn } from '../e2e/signIn.ts';
import type { RunningService, StartOptions } from '../service/startService.ts';
import { startTestService } from '../service/testService.ts';

export interface SignedInService extends RunningService {
  accountId: string;
  /** To open browsers with that are signed in and have nothing else yet. */
  session: BrowserContextOptions;
}

/** A service with new data of its own that serves the built client, and one person who uses it. */
export async function startSignedInService(
  browser: Browser,
  options: Partial<StartOptions> = {},
): Promise<SignedInService> {
  const running = await startTestService(options);
  const context = await browser.newContext();
  const page = await context.newPage();
  await page.goto(`${running.address}/native/sign-in`);
  await signIn(page, 'bench@example.org');
  const session = { storageState: await context.storageState() };
  await context.close();
  const { account } = running.service.accounts.signIn('bench@example.org', 'en');
  return { ...running, accountId: account.id, session };
}
