import { sprintf } from 'sprintf-js';
import type { ModelNews } from '../../engine/cache/ModelNews';
import type { Engine } from '../../engine/Engine';
import type { Status } from '../../engine/status/Status';
import { joinSentences } from '../../language/sentences';
import type { LocalCloud } from '../LocalCloud';
import type { IssueService } from './IssueService';
import { issueTexts } from './strings';

export const UPLOADS_FIELD = 'IssueUploads';

interface UploadsHost {
  readonly cloud: LocalCloud;
  readonly engine: Engine;
  readonly news: ModelNews;
  readonly status: Status;
}

/** Tells in the status bar that the device is offline, and how many issues have changes that others cannot see yet. */
export function followUploads({ cloud, engine, news, status }: UploadsHost, issues: IssueService): void {
  const report = async () => {
    const count = await issues.countEdited().catch(() => 0);
    const isOnline = cloud.isOnline();
    const info = [isOnline ? '' : issueTexts.youAreOffline, count > 0 ? sprintf(issueTexts.issuesToUpload, count) : ''];
    status.setIcon(UPLOADS_FIELD, {
      info: joinSentences(...info.filter(Boolean)),
      iconPath: isOnline ? 'uploads_waiting.png' : 'offline.png',
    });
  };
  issues.changed.subscribe(report);
  // The same user can work in several tabs.
  issues.changed.subscribe(() => news.tell(engine.source?.srcPath ?? '', 'issues'));
  news.listen('issues', () => void report());
  cloud.connectionChanged.subscribe(report);
  cloud.session.onChange(() => void report());
  void report();
}
