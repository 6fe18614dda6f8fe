import { agents } from './fr/agents.ts';
import { artifactPage } from './fr/artifactPage.ts';
import { artifacts } from './fr/artifacts.ts';
import { artifactWriting } from './fr/artifactWriting.ts';
import { bridge } from './fr/bridge.ts';
import { bridgeError } from './fr/bridgeError.ts';
import { chat } from './fr/chat.ts';
import { attachments } from './fr/attachments.ts';
import { common } from './fr/common.ts';
import { slashMenu } from './fr/composer.ts';
import { devices } from './fr/devices.ts';
import { errorPage } from './fr/errorPage.ts';
import { flowView, media, scheduler, uxTransportCard } from './fr/feed.ts';
import { fieldMessages } from './fr/fieldMessages.ts';
import { fileDrop } from './fr/fileDrop.ts';
import { fileViewer } from './fr/fileViewer.ts';
import { files } from './fr/files.ts';
import { account, frameNav, frameSidebar, workspace } from './fr/frame.ts';
import { interrupt } from './fr/interrupt.ts';
import { legal } from './fr/legal.ts';
import { login } from './fr/login.ts';
import { lostEdit } from './fr/lostEdit.ts';
import { memory } from './fr/memory.ts';
import { notifications, pushReminders } from './fr/notices.ts';
import { onboarding } from './fr/onboarding.ts';
import { opCards } from './fr/opCards.ts';
import { deckPlan, itemList, slideCards } from './fr/outlines.ts';
import { pageMenus } from './fr/pageMenus.ts';
import { palette } from './fr/palette.ts';
import { programs } from './fr/programs.ts';
import { purchase, takeover } from './fr/purchase.ts';
import { refPalette } from './fr/refPalette.ts';
import { runChain } from './fr/runChain.ts';
import { runDetail } from './fr/runDetail.ts';
import { runPanel } from './fr/runPanel.ts';
import { settings } from './fr/settings.ts';
import { contextMenu, nav, sidebar } from './fr/sidebar.ts';
import { signInBusy } from './fr/signInBusy.ts';
import { skill, uxSkillVerbs } from './fr/skills.ts';
import { splash } from './fr/splash.ts';
import { start } from './fr/start.ts';
import { threads } from './fr/threads.ts';
import { toasts } from './fr/toasts.ts';
import { vault } from './fr/vault.ts';

export const fr = {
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
