import type { Engine } from '../Engine';
import type { UserRecords } from '../model/UserRecords';
import type { ModelNews } from './ModelNews';

interface FollowingHost {
  readonly engine: Engine;
  readonly models: { readonly records: UserRecords };
  readonly news: ModelNews;
  readonly stores: { onStateChange(listener: (key: string) => void): void };
  writeLog(line: { level: 'warning'; namespace: string; message: string }): void;
}

/**
 * Reads what users have made for the open model anew when another tab has changed it, or when another user signs in or
 * out. The features announce their lists on `UserRecords.onRefreshed`.
 */
export function followRecords(host: FollowingHost): void {
  const { engine, models, news, stores } = host;
  const refresh = (kind?: string) => {
    if (!engine.model) return;
    models.records
      .refresh(kind)
      .catch((error) => host.writeLog({ level: 'warning', namespace: 'Host', message: `Records not read: ${error}` }));
  };
  engine.onOpen(() => {
    const srcPath = engine.requireSrcPath();
    return models.records.written.subscribe((kind) => news.tell(srcPath, 'records', kind));
  });
  news.listen('records', refresh);
  stores.onStateChange((key) => {
    if (key === 'VantrelWeftline_UserId') refresh();
  });
}
