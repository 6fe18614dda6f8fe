import type { Areas } from './dictionary.ts';
import { agents } from './pt/agents.ts';
import { artifactPage } from './pt/artifactPage.ts';
import { artifacts } from './pt/artifacts.ts';
import { artifactWriting } from './pt/artifactWriting.ts';
import { bridge } from './pt/bridge.ts';
import { bridgeError } from './pt/bridgeError.ts';
import { chat } from './pt/chat.ts';
import { attachments } from './pt/attachments.ts';
import { common } from './pt/common.ts';
import { slashMenu } from './pt/composer.ts';
import { devices } from './pt/devices.ts';
import { errorPage } from './pt/errorPage.ts';
import { flowView, media, scheduler, uxTransportCard } from './pt/feed.ts';
import { fieldMessages } from './pt/fieldMessages.ts';
import { fileDrop } from './pt/fileDrop.ts';
import { fileViewer } from './pt/fileViewer.ts';
import { files } from './pt/files.ts';
import { account, frameNav, frameSidebar, workspace } from './pt/frame.ts';
import { interrupt } from './pt/interrupt.ts';
import { legal } from './pt/legal.ts';
import { login } from './pt/login.ts';
import { lostEdit } from './pt/lostEdit.ts';
import { memory } from './pt/memory.ts';
import { notifications, pushReminders } from './pt/notices.ts';
import { onboarding } from './pt/onboarding.ts';
import { opCards } from './pt/opCards.ts';
import { deckPlan, itemList, slideCards } from './pt/outlines.ts';
import { pageMenus } from './pt/pageMenus.ts';
import { palette } from './pt/palette.ts';
import { programs } from './pt/programs.ts';
import { purchase, takeover } from './pt/purchase.ts';
import { refPalette } from './pt/refPalette.ts';
import { runChain } from './pt/runChain.ts';
import { runDetail } from './pt/runDetail.ts';
import { runPanel } from './pt/runPanel.ts';
import { settings } from './pt/settings.ts';
import { contextMenu, nav, sidebar } from './pt/sidebar.ts';
import { signInBusy } from './pt/signInBusy.ts';
import { skill, uxSkillVerbs } from './pt/skills.ts';
import { splash } from './pt/splash.ts';
import { start } from './pt/start.ts';
import { threads } from './pt/threads.ts';
import { toasts } from './pt/toasts.ts';
import { vault } from './pt/vault.ts';

export const pt: Areas = {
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
