import { openScorm } from '../course/scorm/openScorm.ts';
import { startCourse, told } from '../course/startCourse.ts';

// The page of a course holds this script in place of its player, and names that. `data-format` is "scorm12" or "scorm2004":
//
//   <script src="scorm.js" data-format="scorm12" data-player="lesson.js"></script>

const version = told['format'] === 'scorm12' ? 'scorm12' : 'scorm2004';
void startCourse(() => openScorm(window, version));
