import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { ZippedFile } from '../common/zipFile.ts';

/** What learning platforms are told of a package. */
export interface Course {
  /** Platforms tell courses apart by it. */
  id: string;
  title: string;
  /** Such as "de". */
  language: string;
  /** It has questions that count: whoever has 80 % of the points passes. */
  isScored: boolean;
  /** The page first, then all that it needs. */
  files: readonly string[];
}

export type CourseFormat = 'scorm2004' | 'scorm12' | 'cmi5';

const PASSING_SHARE = 0.8;

const MANIFESTS: Readonly<Record<CourseFormat, { name: string; write(course: Course): string }>> = {
  scorm12: { name: 'imsmanifest.xml', write: scorm12 },
  scorm2004: { name: 'imsmanifest.xml', write: scorm2004 },
  cmi5: { name: 'cmi5.xml', write: cmi5 },
};

/** The manifest, and the schemas that it is written by where platforms want them beside it. */
export function manifestFiles(format: CourseFormat, course: Course): ZippedFile[] {
  const { name, write } = MANIFESTS[format];
  const text = `<?xml version="1.0" encoding="UTF-8"?>\n${write(course)}`;
  return [{ name, bytes: Buffer.from(text) }, ...(format === 'cmi5' ? [] : schemasOf(format))];
}

function schemasOf(format: 'scorm2004' | 'scorm12'): ZippedFile[] {
  const folder = join(import.meta.dirname, 'schemas', format);
  return readdirSync(folder).map((name) => ({ name, bytes: readFileSync(join(folder, name)) }));
}

function scorm12(course: Course): string {
  return `<manifest identifier="${nameOf(course)}" version="1.0"
  xmlns="http://www.imsproject.org/xsd/imscp_rootv1p1p2"
  xmlns:adlcp="http://www.adlnet.org/xsd/adlcp_rootv1p2"
  xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance"
  xsi:schemaLocation="http://www.imsproject.org/xsd/imscp_rootv1p1p2 imscp_rootv1p1p2.xsd http://www.adlnet.org/xsd/adlcp_rootv1p2 adlcp_rootv1p2.xsd">
  <metadata>
    <schema>ADL SCORM</schema>
    <schemaversion>1.2</schemaversion>
  </metadata>
  ${organizations(course, `<adlcp:masteryscore>${100 * PASSING_SHARE}</adlcp:masteryscore>`)}
  ${resources(course, 'scormtype')}
</manifest>
`;
}

function scorm2004(course: Course): string {
  return `<manifest identifier="${nameOf(course)}" version="1.0"
  xmlns="http://www.imsglobal.org/xsd/imscp_v1p1"
  xmlns:adlcp="http://www.adlnet.org/xsd/adlcp_v1p3"
  xmlns:imsss="http://www.imsglobal.org/xsd/imsss"
  xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance"
  xsi:schemaLocation="http://www.imsglobal.org/xsd/imscp_v1p1 imscp_v1p1.xsd http://www.adlnet.org/xsd/adlcp_v1p3 adlcp_v1p3.xsd http://www.imsglobal.org/xsd/imsss imsss_v1p0.xsd">
  <metadata>
    <schema>ADL SCORM</schema>
    <schemaversion>2004 3rd Edition</schemaversion>
  </metadata>
  ${organizations(
    course,
    `<imsss:sequencing>
          <imsss:objectives>
            <imsss:primaryObjective objectiveID="score" satisfiedByMeasure="true">
              <imsss:minNormalizedMeasure>${PASSING_SHARE}</imsss:minNormalizedMeasure>
            </imsss:primaryObjective>
          </imsss:objectives>
          <imsss:deliveryControls completionSetByContent="true" objectiveSetByContent="true"/>
        </imsss:sequencing>`,
  )}
  ${resources(course, 'scormType')}
</manifest>
`;
}

/** The one thing that is learnt; `passing` says how it is passed, where that can be failed. */
const organizations = (
  { title, isScored }: Course,
  passing: string,
) => `<organizations default="course">
    <organization identifier="course">
      <title>${xml(title)}</title>
      <item identifier="lesson" identifierref="page">
        <title>${xml(title)}</title>${isScored ? `\n        ${passing}` : ''}
      </item>
    </organization>
  </organizations>`;

const resources = ({ files }: Course, typeName: string) => `<resources>
    <resource identifier="page" type="webcontent" adlcp:${typeName}="sco" href="${address(files[0])}">
${files.map((file) => `      <file href="${address(file)}"/>`).join('\n')}
    </resource>
  </resources>`;

function cmi5({ id, title, language, isScored, files }: Course): string {
  const course = `urn:dovrane:course:${encodeURIComponent(id)}`;
  const named = ['title', 'description']
    .map(
      (what) => `<${what}><langstring lang="${xml(language)}">${xml(title)}</langstring></${what}>`,
    )
    .join('\n    ');
  const passing = isScored ? ` masteryScore="${PASSING_SHARE}"` : '';
  return `<courseStructure xmlns="https://w3id.org/xapi/profiles/cmi5/v1/CourseStructure.xsd">
  <course id="${course}">
    ${named}
  </course>
  <au id="${course}:lesson" moveOn="CompletedOrPassed"${passing}>
    ${named}
    <url>${address(files[0])}</url>
  </au>
</courseStructure>
`;
}

/** Names in such files begin with a letter and have few signs. */
const nameOf = ({ id }: Course) => `course-${id.replaceAll(/[^\w.-]/g, '-')}`;

const address = (path = '') => xml(path.split('/').map(encodeURIComponent).join('/'));

/** Some signs may stand in no such file at all. */
const xml = (text: string) =>
  text
    .replaceAll(/[^\t\n\r\u0020-\uD7FF\uE000-\uFFFD\u{10000}-\u{10FFFF}]/gu, '')
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('"', '&quot;');
