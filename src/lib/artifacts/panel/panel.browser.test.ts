import '@dovrane/ui/styles.css';
import type { Component } from 'svelte';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { findArtifactViews } from '#lib/area/artifactViews.ts';
import { joinKinds } from '#lib/area/kinds.ts';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { speak } from '#lib/shell/testTexts.ts';
import ArtifactPanel from '../ArtifactPanel.svelte';
import type { PanelViewProps } from '../panelView.ts';
import { readArtifact } from '../records.ts';

beforeAll(() => {
  window.dovrane = {
    invoke: async () => {},
    on: () => () => {},
    platform: 'web',
  } as unknown as Bridge;
  return speak('en');
});
afterAll(() => delete window.dovrane);

test('what somebody writes in a view stays until it is saved, whatever others save meanwhile', async () => {
  let told: PanelViewProps | undefined;
  const View: Component<PanelViewProps> = (_, props) => {
    told = props;
    return {};
  };
  const load = () => Promise.resolve({ default: { View } });
  joinKinds([{ opens: async () => ({ panelViews: [{ of: 'dvp', load }] }) }]);
  await findArtifactViews();
  const at = (headVersion: number) => ({
    artifact: readArtifact({ id: 'a1', kind: 'dvp', title: 'Tea', headVersion }),
    versions: [],
    onClose: () => {},
  });
  const news = page.getByText(/There is a newer version/);

  const { rerender } = await render(ArtifactPanel, at(1));
  await expect.poll(() => told?.artifact.headVersion).toBe(1);
  told?.onDirty(true);
  await rerender(at(2));
  await expect.element(news).toBeVisible();
  expect(told?.artifact.headVersion).toBe(1);

  told?.onDirty(false);
  await expect.element(news).not.toBeInTheDocument();
  expect(told?.artifact.headVersion).toBe(2);
});
