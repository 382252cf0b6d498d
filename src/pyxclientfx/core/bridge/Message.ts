import type { DataArgument, MessageData, MessageType } from './messageTypes';

/** The property names of the envelope that wraps requests and replies. */
export const PYXCLIENTFX_MESSAGE_ID = '__pyxclientfx_message_id';
export const PYXCLIENTFX_MESSAGE_DATA = '__pyxclientfx_message_data';
export const PYXCLIENTFX_MESSAGE_RESPONSE_STATUS = '__pyxclientfx_message_response_status';

/** The type of every reply. */
export const PYXCLIENTFX_RESPONSE_MESSAGE_TYPE = '__pyxclientfx_response_message';

/** The prefix of request ids that the scripts generate. */
export const PYXCLIENTFX_RESPONSE_MESSAGE_PREFIX = 'js_';

interface Envelope<Data> {
  [PYXCLIENTFX_MESSAGE_DATA]: Data;
  [PYXCLIENTFX_MESSAGE_ID]?: string;
}

/** A message to or from the host: a dotted type name and its data, null when there is none. */
export class Message<Type extends MessageType = MessageType> {
  private m_type: Type;
  private m_json: Envelope<MessageData<Type>>;

  constructor(type: Type, ...[data]: DataArgument<MessageData<Type>>) {
    this.m_type = type;
    this.m_json = { [PYXCLIENTFX_MESSAGE_DATA]: (data ?? null) as MessageData<Type> };
  }

  GetType(): Type {
    return this.m_type;
  }

  IsOfType<Other extends MessageType>(type: Other): this is Message<Other> {
    return (this.m_type as string) === type;
  }

  GetData(): MessageData<Type> {
    return this.m_json[PYXCLIENTFX_MESSAGE_DATA];
  }

  _SetId(id: string | number): void {
    this.m_json[PYXCLIENTFX_MESSAGE_ID] = PYXCLIENTFX_RESPONSE_MESSAGE_PREFIX + id;
  }

  _GetId(): string {
    return this.m_json[PYXCLIENTFX_MESSAGE_ID] ?? '0';
  }

  _GetJson(): Envelope<MessageData<Type>> {
    return this.m_json;
  }
}
