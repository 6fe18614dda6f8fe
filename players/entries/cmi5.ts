import { openCmi5 } from '../course/cmi5/openCmi5.ts';
import { tellLostConnection } from '../course/lostConnection.ts';
import { startCourse } from '../course/startCourse.ts';

// The page of a course holds this script in place of its player, and names that:
//
//   <script src="cmi5.js" data-player="lesson.js"></script>

void startCourse(async () => {
  const opened = await openCmi5(() => void tellLostConnection());
  if (opened) Object.assign(window, { DovraneXapi: opened.client });
  return opened?.platform ?? null;
});
