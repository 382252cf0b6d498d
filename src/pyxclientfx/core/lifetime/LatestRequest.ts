import type { DataArgument, ReplyData, RequestData, RequestType } from '../bridge/messageTypes';
import type { Promise } from '../Promise';
import type { Lifetime } from './Lifetime';

/** A series of requests of which only the newest counts: the promises of the older ones never settle. */
export class LatestRequest {
  private m_current: Lifetime | null = null;

  constructor(private readonly m_owner: Lifetime) {}

  /** Supersedes the earlier request and returns the lifetime of the new one, for work of several steps. */
  Begin(): Lifetime {
    this.Cancel();
    this.m_current = this.m_owner.CreateChild();
    return this.m_current;
  }

  Send<Type extends RequestType>(type: Type, ...data: DataArgument<RequestData<Type>>): Promise<ReplyData<Type>> {
    return this.Begin().Send(type, ...data);
  }

  /** Like `Send`, for any asynchronous work. */
  Track<T>(promise: Promise<T>): Promise<T> {
    return this.Begin().Guard(promise);
  }

  /** Drops the reply of the request that is under way. */
  Cancel(): void {
    this.m_current?.End();
    this.m_current = null;
  }
}
