import { pageChannel } from '../channels/pageChannel.ts';
import { findByName } from './findByName.ts';
import { openOutside } from './openOutside.ts';
import { readFile } from './readFile.ts';
import { saveAs } from './saveAs.ts';
import { uploadAttachment } from './uploadAttachment.ts';

/** The channels of files that the page answers itself. */
export const fileHandlers = {
  'attachment:upload': pageChannel(uploadAttachment),
  'file:open': pageChannel(openOutside),
  'file:read': pageChannel(readFile),
  'file:resolveByName': pageChannel(findByName),
  'file:saveAs': pageChannel(saveAs),
};
