const ID = '__pyxclientfx_message_id';
const DATA = '__pyxclientfx_message_data';
const STATUS = '__pyxclientfx_message_response_status';
const REPLY = '__pyxclientfx_response_message';

/** Carries messages between the scripts and the host, as JSON text. */
export class Messages {
  /** The host's answers by the type of the request: functions that get its data and return the reply. */
  requests = {};
  /** The same for service operations, whose answer is a message of its own. */
  operations = {};
  /** The same for actions, which return their result at once, nothing, or false to refuse. */
  actions = {};
  #scripts;

  constructor(scripts) {
    this.#scripts = scripts;
    scripts.define({
      __sendMessageToWorkThread: (type, text) => this.#answer(type, JSON.parse(text)),
      // The scripts also tell each other things on this channel, so what they send returns to them.
      __sendMessageToUiThread: (type, text) => this.#deliver(type, text),
      executePyxClientFxPluginAction: (action, text) => JSON.stringify(this.#run(action, JSON.parse(text))),
    });
  }

  /** Sends an event to the scripts. */
  send(type, data) {
    this.#deliver(type, JSON.stringify(data));
  }

  #answer(type, { [ID]: id, [DATA]: data }) {
    const reply = (status, result = null) => this.send(REPLY, { [ID]: id, [STATUS]: status, [DATA]: result });
    if (type.startsWith('QM.')) {
      reply('success');
      this.send(type, { Id: data.Id, ...this.#operate(type, data.Data) });
    } else if (this.requests[type]) reply('success', this.requests[type](data));
    else reply('error', { message: `This host has no answer to ${type}` });
  }

  #operate(type, data) {
    if (this.operations[type]) return { Data: this.operations[type](data) };
    return { Error: { MessageTitle: 'Not available', Message: `This host has no ${type}`, WasCanceled: true } };
  }

  #run(action, args) {
    const result = this.actions[action] ? this.actions[action](args) : false;
    if (result === false) return { responseType: -1 };
    return result ? { responseType: 1, ...result } : { responseType: 0 };
  }

  /** Never from inside the call that has caused the message. */
  #deliver(type, text) {
    setTimeout(() => this.#scripts.call('__onPyxClientFxMessageReceived', type, text));
  }
}
