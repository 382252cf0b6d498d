import type { Clock } from '../../bridge/Clock';
import type { Channel } from '../../services/collaboration/Channel';
import type { Engine } from '../Engine';
import type { UserRecords } from '../model/UserRecords';

interface FollowingHost {
  readonly clock: Clock;
  readonly engine: Engine;
  readonly models: { readonly records: UserRecords };
  readonly stores: { onStateChange(listener: (key: string) => void): void };
  writeLog(line: { level: 'warning'; namespace: string; message: string }): void;
}

/** What a tab tells the others after it has written a record. */
interface Notice {
  changedRecordsOf: string;
}

/**
 * Reads what users have made for the open model anew when another tab has changed it, or when another user signs in or
 * out. The features announce their lists on `UserRecords.refreshed`.
 */
export function followRecords(host: FollowingHost, channel: Channel): void {
  const { clock, engine, models, stores } = host;
  const refresh = () => {
    if (!engine.model) return;
    models.records
      .refresh()
      .catch((error) => host.writeLog({ level: 'warning', namespace: 'Host', message: `Records not read: ${error}` }));
  };
  engine.onOpen(() => {
    const changedRecordsOf = engine.requireSrcPath();
    return models.records.written.subscribe(() => channel.post({ changedRecordsOf } satisfies Notice));
  });
  channel.listen((data) =>
    clock.schedule(0, () => {
      const { changedRecordsOf } = Object(data) as Partial<Notice>;
      if (changedRecordsOf !== undefined && changedRecordsOf === engine.source?.srcPath) refresh();
    }),
  );
  stores.onStateChange((key) => {
    if (key === 'VantrelWeftline_UserId') refresh();
  });
}
