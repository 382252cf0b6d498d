import { expect, test, vi } from 'vitest';
import { Host } from '../../createHost';

test.each(['Issues', 'ClashIssues'] as const)(
  'the user learns that a setting of the %s was not stored',
  async (family) => {
    const host = new Host({});
    const send = vi.spyOn(host.bridge, 'send');
    host.storage.failure = new DOMException('', 'QuotaExceededError');
    const message = { __pyxclientfx_message_id: null, __pyxclientfx_message_data: {} };
    host.bridge.receiveWork(`${family}.Message.Settings.SetHideClosedItems`, JSON.stringify(message));
    await host.settle();
    const alert = { title: 'The setting was not saved', body: expect.stringContaining('is full') };
    expect(send).toHaveBeenCalledWith('Tessivane.Message.AlertDialog', alert);
  },
);
