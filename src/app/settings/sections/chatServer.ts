/*
 * Adds the fields for a chat server's name, ports and preferred connection once the host's state
 * says that collaboration is enabled. Each control sends its own message, whose only member is
 * named like the message. The function that shows the stored settings exists only after the
 * controls do, so callers get it through a promise and must expect null.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import type { Promise } from '../../../pyxclientfx/core/Promise';
import { TextField } from '../../../pyxclientfx/text/TextField';
import type { SettingsColumn } from '../../kit/settings/SettingsColumn';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import type { ShowSettings } from '../ShowSettings';

const NAME = 'AppSettings.Message.XmppServerName';
const PORT = 'AppSettings.Message.XmppPort';
const BOSH_PORT = 'AppSettings.Message.XmppBoshPort';
const PRIORITY = 'AppSettings.Message.TcpHttpPriority';
/**
 * The position in this list is the option's index in the picker, and the text itself is what the
 * host receives and stores.
 */
const CONNECTIONS = ['TCP', 'HTTP'];

/**
 * For hosts that reach a chat server. The general page does not include it. The controls are added later, and only if
 * collaboration is enabled; otherwise the result is null.
 */
export function addChatServerSection(column: SettingsColumn): Promise<ShowSettings | null> {
  const isEnabled = PyxClientFx.AbstractUiState.GetValue('Tessivane.State.IsCollaborationEnabled', '');
  return column.Page.Lifetime.Guard(isEnabled).Then((isSet) => (isSet ? addControls(column) : null));
}

function addControls(column: SettingsColumn): ShowSettings {
  const name = addField(column, 'XMPP Host Name', (text) => sendWithoutReply(NAME, { [NAME]: text }));
  const priority = column.AddChoice('Connection Priority', CONNECTIONS, (index) =>
    sendWithoutReply(PRIORITY, { [PRIORITY]: CONNECTIONS[index] }),
  );
  const port = addField(column, 'XMPP Server Port', (text) => sendWithoutReply(PORT, { [PORT]: text }));
  const boshPort = addField(column, 'BOSH Port', (text) => sendWithoutReply(BOSH_PORT, { [BOSH_PORT]: text }));
  return ({ XmppServerName = '', XmppServerPort = '', BoshPort = '', TCPHttpPrioriy = '' }) => {
    // Absent members show as empty fields. Ports may come as numbers, so 5222 becomes the text
    // 5222.
    name.SetText(XmppServerName);
    port.SetText(String(XmppServerPort));
    boshPort.SetText(String(BoshPort));
    // An unknown or absent priority leaves the choice as it is; indexOf would give -1 for it,
    // which is no option.
    if (CONNECTIONS.includes(TCPHttpPrioriy)) priority.SelectOption(CONNECTIONS.indexOf(TCPHttpPrioriy));
  };
}

function addField(column: SettingsColumn, label: string, send: (text: string) => void): TextField {
  column.AddLabel(label);
  const field = column.Add(new TextField(), LayoutScheme.smallMargin);
  field.Configure({
    height: LayoutScheme.tableRowHeight,
    corner: { radius: 5 },
    text: { size: LayoutScheme.defaultFontSize, padding: [16, 2, 16, 2] },
  });
  // The return key is the only thing that sends the text. What is typed and then left without it
  // does not reach the host.
  field.OnReturnKeyPress = () => {
    send(field.GetText().trim());
    return true;
  };
  return field;
}
