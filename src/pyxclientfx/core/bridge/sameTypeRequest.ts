import { PyxClientFx } from '../facade/PyxClientFx';
import type { Lifetime } from '../lifetime/Lifetime';
import { Promise } from '../Promise';
import { removeFirst } from '../registrations';
import { Message } from './Message';
import { type AnswerData, type RequestData, type SameTypeRequest, untypedMessageType } from './messageTypes';

type Waiter = (answer: unknown) => void;

/** The requests of one type that wait for their answers, oldest first. It listens only while there are any. */
class AnswerQueue {
  private readonly m_waiters: Waiter[] = [];
  private m_lastAnswer: unknown;

  constructor(private readonly m_type: string) {}

  Add(waiter: Waiter): void {
    if (this.m_waiters.push(waiter) > 1) return;
    PyxClientFx.Messages.AddHandlerFunction(untypedMessageType(this.m_type), this.m_onAnswer);
  }

  Remove(waiter: Waiter): void {
    if (!removeFirst(this.m_waiters, waiter) || this.m_waiters.length > 0) return;
    PyxClientFx.Messages.RemoveHandlerFunction(untypedMessageType(this.m_type), this.m_onAnswer);
  }

  /**
   * To be called when a request is refused after it has been answered: that answer belonged to the next request, so
   * each waiting request is one answer behind.
   */
  PassOnLastAnswer(): void {
    const [oldest] = this.m_waiters;
    if (!oldest) return;
    this.Remove(oldest);
    oldest(this.m_lastAnswer);
  }

  /** A refusal is reported through a promise. So is the answer, or it would overtake an older request's refusal. */
  private readonly m_onAnswer = (message: Message) => {
    Promise.Resolve(message).Then(() => {
      this.m_lastAnswer = message.GetData();
      this.PassOnLastAnswer();
    });
  };
}

/** Shared by all senders, because an answer does not say whose request it belongs to. */
const queues = new Map<string, AnswerQueue>();

/**
 * Sends a request that the host answers with a message of the same type. Each answer goes to the oldest request that
 * waits for one. The promise is rejected if the host refuses the request.
 *
 * When `until` ends, the request leaves the queue and never settles: use it when no answer may come any more. To ignore
 * an answer that will come, guard the promise instead, or the next request would receive it.
 */
export function sendSameTypeRequest<Type extends SameTypeRequest>(
  type: Type,
  data: RequestData<Type>,
  until?: Lifetime,
): Promise<AnswerData<Type>> {
  const queue = queues.get(type) ?? new AnswerQueue(type);
  queues.set(type, queue);
  const answer = new Promise<AnswerData<Type>>((resolve, reject) => {
    let isAnswered = false;
    const waiter: Waiter = (data) => {
      isAnswered = true;
      leave();
      resolve(data as AnswerData<Type>);
    };
    queue.Add(waiter);
    const remove = () => queue.Remove(waiter);
    // Owners may live as long as the app, so an answered request must not stay registered with them.
    const leave = until?.Add(remove) ?? remove;
    PyxClientFx.Messages.Send(new Message(untypedMessageType(type), data)).Catch((reason) => {
      if (isAnswered) queue.PassOnLastAnswer();
      else leave();
      reject(reason);
    });
  });
  return until?.Guard(answer) ?? answer;
}
