import type { Areas } from './dictionary.ts';
import { agents } from './de/agents.ts';
import { artifactPage } from './de/artifactPage.ts';
import { artifacts } from './de/artifacts.ts';
import { artifactWriting } from './de/artifactWriting.ts';
import { bridge } from './de/bridge.ts';
import { bridgeError } from './de/bridgeError.ts';
import { chat } from './de/chat.ts';
import { attachments } from './de/attachments.ts';
import { common } from './de/common.ts';
import { slashMenu } from './de/composer.ts';
import { devices } from './de/devices.ts';
import { errorPage } from './de/errorPage.ts';
import { flowView, media, scheduler, uxTransportCard } from './de/feed.ts';
import { fieldMessages } from './de/fieldMessages.ts';
import { fileDrop } from './de/fileDrop.ts';
import { fileViewer } from './de/fileViewer.ts';
import { files } from './de/files.ts';
import { account, frameNav, frameSidebar, workspace } from './de/frame.ts';
import { interrupt } from './de/interrupt.ts';
import { legal } from './de/legal.ts';
import { login } from './de/login.ts';
import { lostEdit } from './de/lostEdit.ts';
import { memory } from './de/memory.ts';
import { notifications, pushReminders } from './de/notices.ts';
import { onboarding } from './de/onboarding.ts';
import { opCards } from './de/opCards.ts';
import { deckPlan, itemList, slideCards } from './de/outlines.ts';
import { pageMenus } from './de/pageMenus.ts';
import { palette } from './de/palette.ts';
import { programs } from './de/programs.ts';
import { purchase, takeover } from './de/purchase.ts';
import { refPalette } from './de/refPalette.ts';
import { runChain } from './de/runChain.ts';
import { runDetail } from './de/runDetail.ts';
import { runPanel } from './de/runPanel.ts';
import { settings } from './de/settings.ts';
import { contextMenu, nav, sidebar } from './de/sidebar.ts';
import { signInBusy } from './de/signInBusy.ts';
import { skill, uxSkillVerbs } from './de/skills.ts';
import { splash } from './de/splash.ts';
import { start } from './de/start.ts';
import { threads } from './de/threads.ts';
import { toasts } from './de/toasts.ts';
import { vault } from './de/vault.ts';

export const de: Areas = {
  account,
  agents,
  artifactPage,
  artifacts,
  artifactWriting,
  attachments,
  bridge,
  bridgeError,
  chat,
  common,
  contextMenu,
  deckPlan,
  devices,
  errorPage,
  fieldMessages,
  fileDrop,
  fileViewer,
  files,
  flowView,
  interrupt,
  itemList,
  legal,
  login,
  lostEdit,
  media,
  memory,
  nav: { ...nav, ...pageMenus, ...frameNav },
  notifications,
  onboarding,
  opCards,
  palette,
  programs,
  purchase,
  pushReminders,
  refPalette,
  runChain,
  runPanel: { ...runPanel, ...runDetail },
  scheduler,
  settings,
  sidebar: { ...sidebar, ...frameSidebar },
  signInBusy,
  skill,
  slashMenu,
  slideCards,
  splash,
  start,
  takeover,
  threads,
  toasts,
  uxSkillVerbs,
  uxTransportCard,
  vault,
  workspace,
};
