import type { Clock } from '../../bridge/Clock';
import type { Channel } from '../../services/collaboration/Channel';
import type { Engine } from '../Engine';
import { Signal } from '../Signal';

type Topic = 'files' | 'issues' | 'records' | 'clashJobs' | 'clashResults';

/** These concern a tab whichever model it has open. */
const GENERAL_TOPICS: Topic[] = ['files', 'issues'];

interface Notice {
  changedModel: string;
  topic: Topic;
  /** The kind of the changed record. */
  kind?: string;
}

/** Tells the other tabs of this browser what this one has changed for a model, and hears the same from them. */
export class ModelNews {
  /** What the user sees is gone, because its owner has deleted it or shares it no longer. */
  readonly takenAway = new Signal<[name: string]>();
  readonly #host: { readonly clock: Clock; readonly engine: Engine };
  readonly #channel: Channel;

  constructor(host: { readonly clock: Clock; readonly engine: Engine }, channel: Channel) {
    this.#host = host;
    this.#channel = channel;
  }

  tell(srcPath: string, topic: Topic, kind?: string): void {
    this.#channel.post({ changedModel: srcPath, topic, kind } satisfies Notice);
  }

  /** Calls back when another tab has changed something for the model that is open here, or a file or issue of any. */
  listen(topic: Topic, listener: (kind?: string) => void): void {
    const { clock, engine } = this.#host;
    this.#channel.listen((data) => {
      const notice = Object(data) as Partial<Notice>;
      if (notice.topic !== topic || notice.changedModel === undefined) return;
      clock.schedule(0, () => {
        if (GENERAL_TOPICS.includes(topic) || notice.changedModel === engine.source?.srcPath) listener(notice.kind);
      });
    });
  }
}
