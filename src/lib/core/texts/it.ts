import type { Areas } from './dictionary.ts';
import { agents } from './it/agents.ts';
import { artifactPage } from './it/artifactPage.ts';
import { artifacts } from './it/artifacts.ts';
import { artifactWriting } from './it/artifactWriting.ts';
import { bridge } from './it/bridge.ts';
import { bridgeError } from './it/bridgeError.ts';
import { chat } from './it/chat.ts';
import { attachments } from './it/attachments.ts';
import { common } from './it/common.ts';
import { slashMenu } from './it/composer.ts';
import { devices } from './it/devices.ts';
import { errorPage } from './it/errorPage.ts';
import { flowView, media, scheduler, uxTransportCard } from './it/feed.ts';
import { fieldMessages } from './it/fieldMessages.ts';
import { fileDrop } from './it/fileDrop.ts';
import { fileViewer } from './it/fileViewer.ts';
import { files } from './it/files.ts';
import { account, frameNav, frameSidebar, workspace } from './it/frame.ts';
import { interrupt } from './it/interrupt.ts';
import { legal } from './it/legal.ts';
import { login } from './it/login.ts';
import { lostEdit } from './it/lostEdit.ts';
import { memory } from './it/memory.ts';
import { notifications, pushReminders } from './it/notices.ts';
import { onboarding } from './it/onboarding.ts';
import { opCards } from './it/opCards.ts';
import { deckPlan, itemList, slideCards } from './it/outlines.ts';
import { pageMenus } from './it/pageMenus.ts';
import { palette } from './it/palette.ts';
import { programs } from './it/programs.ts';
import { purchase, takeover } from './it/purchase.ts';
import { refPalette } from './it/refPalette.ts';
import { runChain } from './it/runChain.ts';
import { runDetail } from './it/runDetail.ts';
import { runPanel } from './it/runPanel.ts';
import { settings } from './it/settings.ts';
import { contextMenu, nav, sidebar } from './it/sidebar.ts';
import { signInBusy } from './it/signInBusy.ts';
import { skill, uxSkillVerbs } from './it/skills.ts';
import { splash } from './it/splash.ts';
import { start } from './it/start.ts';
import { threads } from './it/threads.ts';
import { toasts } from './it/toasts.ts';
import { vault } from './it/vault.ts';

export const it: Areas = {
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
