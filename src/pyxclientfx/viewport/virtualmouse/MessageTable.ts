import type { Message } from '../../core/bridge/Message';
import type { EventData, EventType } from '../../core/bridge/messageTypes';

type Handlers<Type extends EventType> = { [T in Type]: (data: EventData<T>) => void };

/** Passes the data of each message to the handler of its type. A message without data is ignored. */
export class MessageTable<Type extends EventType> {
  constructor(private readonly m_handlers: Handlers<Type>) {}

  GetTypes(): Type[] {
    return Object.keys(this.m_handlers) as Type[];
  }

  Dispatch(message: Message<Type>): void {
    const data = message.GetData();
    if (data != null) this.m_handlers[message.GetType()]?.(data as EventData<Type>);
  }
}
