import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/details.ts';

export default translationOf<typeof french>()({
  library: {
    details: 'Details',
    close: 'Close the details',
    actsOn: 'Actions for “{{name}}”',
    root: 'My files',
    agent: 'Agent',
    publicLink: 'anyone with the link',
    versionN: 'Version {{n}}',
    activityShared: 'Shared with {{who}}: {{right}}',
    activityShareChanged: 'Sharing with {{who}} changed: {{right}}',
    activityRevoked: 'No longer shared with {{who}}',
    activityRenamed: '“{{from}}” renamed to “{{to}}”',
    activityMoved: 'Moved from “{{from}}” to “{{to}}”',
    people: 'Who has access',
    owner: 'Owner',
    usedIn: 'Conversations',
    madeThere: 'Made here',
    broughtThere: 'Brought here',
    activity: 'History',
    about: 'About',
    place: 'Place',
    size: 'Size',
    modified: 'Changed',
    created: 'Created',
    detailsFailed:
      'These details couldn’t be loaded. The file may have been deleted, or is no longer shared with you.',
  },
});
