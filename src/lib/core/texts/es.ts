import type { Areas } from './dictionary.ts';
import { agents } from './es/agents.ts';
import { artifactPage } from './es/artifactPage.ts';
import { artifacts } from './es/artifacts.ts';
import { artifactWriting } from './es/artifactWriting.ts';
import { bridge } from './es/bridge.ts';
import { bridgeError } from './es/bridgeError.ts';
import { chat } from './es/chat.ts';
import { attachments } from './es/attachments.ts';
import { common } from './es/common.ts';
import { slashMenu } from './es/composer.ts';
import { devices } from './es/devices.ts';
import { errorPage } from './es/errorPage.ts';
import { flowView, media, scheduler, uxTransportCard } from './es/feed.ts';
import { fieldMessages } from './es/fieldMessages.ts';
import { fileDrop } from './es/fileDrop.ts';
import { fileViewer } from './es/fileViewer.ts';
import { files } from './es/files.ts';
import { account, frameNav, frameSidebar, workspace } from './es/frame.ts';
import { interrupt } from './es/interrupt.ts';
import { legal } from './es/legal.ts';
import { login } from './es/login.ts';
import { lostEdit } from './es/lostEdit.ts';
import { memory } from './es/memory.ts';
import { notifications, pushReminders } from './es/notices.ts';
import { onboarding } from './es/onboarding.ts';
import { opCards } from './es/opCards.ts';
import { deckPlan, itemList, slideCards } from './es/outlines.ts';
import { pageMenus } from './es/pageMenus.ts';
import { palette } from './es/palette.ts';
import { programs } from './es/programs.ts';
import { purchase, takeover } from './es/purchase.ts';
import { refPalette } from './es/refPalette.ts';
import { runChain } from './es/runChain.ts';
import { runDetail } from './es/runDetail.ts';
import { runPanel } from './es/runPanel.ts';
import { settings } from './es/settings.ts';
import { contextMenu, nav, sidebar } from './es/sidebar.ts';
import { signInBusy } from './es/signInBusy.ts';
import { skill, uxSkillVerbs } from './es/skills.ts';
import { splash } from './es/splash.ts';
import { start } from './es/start.ts';
import { threads } from './es/threads.ts';
import { toasts } from './es/toasts.ts';
import { vault } from './es/vault.ts';

export const es: Areas = {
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
