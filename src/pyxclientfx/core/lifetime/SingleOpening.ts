import type { DataArgument, ReplyData, RequestData, RequestType } from '../bridge/messageTypes';
import { Promise } from '../Promise';
import type { Lifetime } from './Lifetime';

/**
 * For a dialog, an editor or a page that opens after an answer: while it is on its way, further starts are ignored, and
 * it doesn't open once its owner is destroyed or `Cancel` is called. The promise of such a start never settles.
 */
export class SingleOpening {
  private m_current: Lifetime | null = null;

  constructor(private readonly m_owner: Lifetime) {}

  /** Runs the steps until their promise settles, and settles like it. The steps get a lifetime that a cancellation ends. */
  Run<T>(start: (opening: Lifetime) => Promise<T>): Promise<T> {
    if (this.m_current) return new Promise(() => {});
    const opening = this.m_owner.CreateChild();
    this.m_current = opening;
    opening.Add(() => {
      this.m_current = null;
    });
    const end = () => opening.End();
    try {
      const steps = start(opening);
      const opened = opening.Guard(steps);
      steps.Then(end, end);
      return opened;
    } catch (error) {
      end();
      throw error;
    }
  }

  /** Sends a request, unless the answer to an earlier one is still on its way. */
  Send<Type extends RequestType>(type: Type, ...data: DataArgument<RequestData<Type>>): Promise<ReplyData<Type>> {
    return this.Run((opening) => opening.Send(type, ...data));
  }

  /** Call it when what would open has lost its subject, such as a record that is being deleted. */
  Cancel(): void {
    this.m_current?.End();
  }
}
