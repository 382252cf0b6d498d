/*
 * Runs the same scenarios for four kinds of records that users keep for a model, and then some
 * special cases. Two hosts play two tabs: they share one store, but each has its own copy of the
 * records in memory, which follows when it loads them or hears news. openTabs decides about the
 * news by giving the tabs one network or two. The kinds table turns the steps of a scenario into
 * requests, which ask sends through the bridge. Where news counts, both hosts must settle before a
 * test looks, because a notice from one is work for the other.
 */
import { describe, expect, test, vi } from 'vitest';
import type { DataVizHeader } from '../../../src/app/colorcoding/messages';
import type { SectionRecord } from '../../../src/app/sections/messages';
import type { SavedViewInfo } from '../../../src/app/views/messages';
import type { ReplyData, RequestData, RequestType } from '../../../src/pyxclientfx/core/bridge/messageTypes';
import { type Colleague, settleAll, startColleague } from '../../../test/features/colleagues';
import { signIn } from '../../../test/features/signIn';
import { MemoryNetwork } from '../../services/collaboration/Channel';
import { type Account, accounts } from '../../services/identity/accounts';
import { MemoryStore } from '../../storage/MemoryStore';
import { readTestModel } from '../model/testModel';

const [ADA, JONAS] = accounts;

interface Listed {
  id: string;
  name: string;
  isShared: boolean;
  isMine: boolean;
}

/**
 * Where a kind has no update or contentOf, the tests leave those steps out. What create returns is
 * not used; the ids come from list.
 */
interface Kind {
  /** What tells the scripts that they have to read the list again, or has the list itself. */
  announcement: string;
  create(tab: Tab, name: string): Promise<unknown>;
  list(tab: Tab): Promise<Listed[]>;
  /** Changes something else than the sharing. Visualizations cannot be updated. */
  update?(tab: Tab, item: Listed): Promise<unknown>;
  /**
   * Reads what update changes, as this tab knows it. The result may be a promise, so callers await
   * it.
   */
  contentOf?(tab: Tab, item: Listed): unknown;
  share(tab: Tab, item: Listed): Promise<unknown>;
  delete(tab: Tab, item: Listed): Promise<unknown>;
}

type Tab = Awaited<ReturnType<typeof openTab>>;

/** A tab whose requests are answered to the test. */
async function openTab(account: Account, network: MemoryNetwork, records: MemoryStore) {
  const colleague: Colleague = await startColleague(account, network.connect(), records);
  const { host, take } = colleague;
  // An entry tells an answered request from a waiting one, even when its result is undefined.
  const outcomes = new Map<string | null, { result?: unknown; error?: unknown }>();
  vi.spyOn(host.bridge, 'reply').mockImplementation(({ id }, result) => void outcomes.set(id, { result }));
  vi.spyOn(host.bridge, 'refuse').mockImplementation(({ id }, error) => void outcomes.set(id, { error }));
  let requestCount = 0;
  const ask = async <Type extends RequestType>(type: Type, data: RequestData<Type>): Promise<ReplyData<Type>> => {
    const id = String(++requestCount);
    const envelope = { __pyxclientfx_message_id: id, __pyxclientfx_message_data: data };
    host.bridge.receiveWork(type, JSON.stringify(envelope));
    // The pictures of views are compressed outside the host's clock.
    await vi.waitFor(() => host.settle().then(() => expect(outcomes.has(id)).toBe(true)), { timeout: 10_000 });
    const { result, error } = outcomes.get(id)!;
    // A refusal is thrown again here, so that tests can expect it as a rejection.
    if (error) throw error;
    return result as ReplyData<Type>;
  };
  await host.models.records.load();
  return { host, take, ask };
}

/** Two tabs of one browser. Without news, neither hears of the other's changes. */
async function openTabs(first: Account, second: Account, hasNews: boolean): Promise<[Tab, Tab]> {
  const records = new MemoryStore();
  const network = new MemoryNetwork();
  const tab = await openTab(first, network, records);
  // On a network of its own the second tab gets no notice, and has to load the records to see a
  // change.
  return [tab, await openTab(second, hasNews ? network : new MemoryNetwork(), records)];
}

const startSectionTool = ({ host }: Tab, id: string) => host.viewing.tools.start('TessivaneTools', id);

const kinds: Record<string, Kind> = {
  views: {
    announcement: 'Views.Message.OnSyncOccurred',
    create: ({ ask }, name) => ask('Views.Query.CreateView', { name }),
    async list({ ask }) {
      const { data } = await ask('Views.Query.RefreshViews', { viewTypeMask: 1 });
      const ofUsers = data.filter(({ guid }) => !['Front', 'Top'].includes(guid));
      return ofUsers.map(({ guid, ...view }) => ({ ...view, id: guid }));
    },
    // The moved eye is what contentOf reads afterwards. The guid makes the request replace the
    // view instead of adding one.
    update({ host, ask }, { id, name }) {
      const view = host.viewing.viewports.requireView();
      view.moveCamera({ ...view.camera, eye: [1, -2, 3] });
      return ask('Views.Query.CreateView', { name, guid: id });
    },
    contentOf: ({ host }, { id }) =>
      host.models.records.list<{ guid: string; camera: { eye: number[] } }>('view').find(({ guid }) => guid === id)
        ?.camera.eye,
    // The request carries the state before the change: a view listed with isShared false comes
    // back with true.
    share: ({ ask }, { id, isShared }) =>
      ask('Views.Query.ShareView', { viewInfo: { guid: id, isShared } as SavedViewInfo }),
    delete: ({ ask }, { id }) => ask('Views.Query.DeleteView', { viewInfo: { guid: id } as SavedViewInfo }),
  },
  sections: {
    announcement: 'Sections.Message.SectionsUpdated',
    // The request supplies the details, and the section is stored by starting and ending the tool.
    // Settling in between lets the started work finish before the tool ends.
    async create(tab, name) {
      await tab.ask('Tessivane.Method.SetSection', { name, description: '', type: 2 });
      startSectionTool(tab, 'SectionCreateTool');
      await tab.host.settle();
      tab.host.viewing.tools.endActive();
      await tab.host.settle();
    },
    // The list comes in a message and not in the reply. Several may have gathered, and the last is
    // the newest.
    async list(tab) {
      await tab.ask('Sections.Query.RefreshSections', {});
      const { data } = tab.take('Sections.Message.SectionsUpdated').at(-1) as { data: Required<SectionRecord>[] };
      return data.map(({ guid, ...section }) => ({ ...section, id: guid }));
    },
    async update(tab, { id }) {
      // Found even if another tab has deleted it, as long as this tab has not followed the
      // deletion. The update then gets as far as being refused.
      const section = tab.host.models.records.list<SectionRecord>('section').find(({ guid }) => guid === id)!;
      await tab.ask('Tessivane.Method.SetSection', section);
      startSectionTool(tab, 'SectionEditTool');
      await tab.ask('Tessivane.Method.SetSectionDescription', { description: 'Updated' }).catch(() => {});
      tab.host.viewing.tools.endActive();
      const [alert] = tab.take('Tessivane.Message.AlertDialog') as { body: string }[];
      // The alert tells whether the update has failed, which is why a refusal of the request above
      // is passed over. Thrown as an error, it makes this update reject like those of the other
      // kinds.
      if (alert) throw new Error(alert.body);
    },
    contentOf: ({ host }, { id }) =>
      host.models.records.list<SectionRecord>('section').find(({ guid }) => guid === id)?.description,
    share: ({ ask }, { id }) => ask('Sections.Query.ShareSection', { id }),
    delete: ({ ask }, { id }) => ask('Sections.Query.DeleteSection', { id }),
  },
  'search templates': {
    announcement: 'Tessivane.Message.SearchTemplatesChanged',
    create: ({ ask }, Name) =>
      ask('Tessivane.Query.SaveSearchTemplate', { Name, IsShared: false, FileData: { queryGroups: [] } }),
    async list({ ask }) {
      const { data } = (await ask('Tessivane.Query.GetSearchTemplates', {}))!;
      return data!.map(({ ObjectId, Name, IsShared, IsMine }) => {
        return { id: ObjectId!, name: Name, isShared: IsShared, isMine: IsMine };
      });
    },
    update: ({ ask }, { id }) =>
      ask('Tessivane.Query.UpdateSearchTemplate', { ObjectId: id, queryGroups: [{ queries: [] }] as never }),
    contentOf: ({ ask }, { id }) => ask('Tessivane.Query.OpenSearchTemplate', { ObjectId: id }),
    share: ({ ask }, { id }) => ask('Tessivane.Query.ToggleShareSearchTemplate', { ObjectId: id }),
    delete: ({ ask }, { id }) => ask('Tessivane.Query.DeleteSearchTemplate', { ObjectId: id }),
  },
  visualizations: {
    announcement: 'DataViz.Message.ReturnDataVizHeaders',
    create: ({ ask }, Name) =>
      ask('DataViz.Message.CreateDataViz', { Name, Category: '', IsShared: false, FileData: { Rules: [] } }),
    async list({ ask, take }) {
      await ask('DataViz.Message.GetDataVizHeaders', {});
      const { data } = take('DataViz.Message.ReturnDataVizHeaders').at(-1) as { data: DataVizHeader[] };
      return data.map(({ ObjectId, Name, IsShared, IsMine }) => {
        return { id: ObjectId!, name: Name, isShared: IsShared, isMine: IsMine };
      });
    },
    share: ({ ask }, { id }) => ask('DataViz.Message.ShareDataViz', { guid: id }),
    delete: ({ ask }, { id }) => ask('DataViz.Message.DeleteDataViz', { guid: id }),
  },
};

describe.each(Object.entries(kinds))('%s', (_, kind) => {
  test('change from what another tab has stored, and stay deleted', async () => {
    const [tab, other] = await openTabs(ADA, ADA, false);
    await kind.create(tab, 'Mine');
    await other.host.models.records.load();
    const [item] = await kind.list(other);

    await kind.update?.(tab, item);
    // For a kind without contentOf this is undefined, and so is the value compared with it below,
    // which leaves only the sharing to be tested.
    const updated = await kind.contentOf?.(tab, item);
    // Makes sure that the other tab's copy is outdated; otherwise the sharing below would prove
    // nothing.
    if (kind.contentOf) expect(await kind.contentOf(other, item)).not.toEqual(updated);
    // Sharing from the outdated copy may change the sharing only, and must not write the old
    // content back.
    await kind.share(other, item);
    await tab.host.models.records.load();
    expect(await kind.contentOf?.(tab, item)).toEqual(updated);
    expect(await kind.list(tab)).toMatchObject([{ isShared: true }]);

    await kind.delete(tab, item);
    // The other tab still has the item in memory, and must not bring it back by changing it.
    await expect(kind.share(other, item)).rejects.toThrow('no longer exists');
    // Takes away the alert of the refused sharing, which the section update would otherwise read
    // as its own.
    other.take('Tessivane.Message.AlertDialog');
    if (kind.update) await expect(kind.update(other, item)).rejects.toThrow('no longer exists');
    // Deleting what is already gone is no error.
    await kind.delete(other, item);
    await tab.host.models.records.load();
    expect(await kind.list(tab)).toEqual([]);
  });

  test('belong to the user who made them, and lists follow other tabs and the sign-in', async () => {
    const [ada, jonas] = await openTabs(ADA, JONAS, true);
    const settle = () => settleAll(ada.host, jonas.host);
    const listed = async (tab: Tab) => (await kind.list(tab)).map(({ name, isMine }) => [name, isMine]).sort();
    await kind.list(jonas);
    for (const name of ['Private', 'Shared']) await kind.create(ada, name);
    const items = await kind.list(ada);
    jonas.take(kind.announcement);
    await kind.share(ada, items.find(({ name }) => name === 'Shared')!);
    await settle();
    expect(jonas.take(kind.announcement)).not.toEqual([]);
    expect(await listed(jonas)).toEqual([['Shared', false]]);
    // The second user is refused the private item too, whose id does not appear in that user's own
    // list.
    for (const item of items) {
      await expect(kind.share(jonas, item)).rejects.toThrow('another user');
      await expect(kind.delete(jonas, item)).rejects.toThrow('another user');
    }

    await ada.host.cloud.session.signOut();
    await settle();
    expect(await listed(ada)).toEqual([]);
    // Made while signed out, the item belongs to no account. It counts as the second user's own,
    // and still does after the other account signs in there.
    await kind.create(ada, 'Common');
    await settle();
    expect(await listed(jonas)).toEqual([
      ['Common', true],
      ['Shared', false],
    ]);
    // Nothing is stored from here on, so the announcement has to come from the change of user.
    jonas.take(kind.announcement);
    await signIn(jonas.host, ADA);
    await settle();
    expect(jonas.take(kind.announcement)).not.toEqual([]);
    expect(await listed(jonas)).toEqual([
      ['Common', true],
      ['Private', true],
      ['Shared', true],
    ]);
  });
});

test.each(Object.entries(kinds))('%s of a sample can be changed, but not shared', async (_, kind) => {
  const [tab] = await openTabs(ADA, JONAS, true);
  // The flag makes this model a sample, not the path, which does not lie under /samples/.
  tab.host.engine.open(await readTestModel(), { srcPath: '/sample.kelvra', isSample: true });
  await tab.host.models.records.load();
  // The model was opened on the engine directly, so a view is opened here for the steps that need
  // one, such as requireView.
  tab.host.viewing.viewports.open(tab.host.viewing.viewports.all[0], 'Front');
  await kind.create(tab, 'Mine');
  const [item] = await kind.list(tab);
  await expect(kind.share(tab, item)).rejects.toThrow('of a sample cannot be shared');
  // Otherwise the section update below would take this alert for a failure of its own and throw.
  tab.take('Tessivane.Message.AlertDialog');
  await kind.update?.(tab, item);
  expect(await kind.list(tab)).toMatchObject([{ name: 'Mine', isShared: false }]);
});

test('a view belongs to the user who saved it, also if they sign out before its picture is ready', async () => {
  const [tab] = await openTabs(ADA, JONAS, false);
  const { clock, cloud } = tab.host;
  // Signs out just when the saving waits for the picture, then hands the picture on. Later waits
  // run as usual.
  vi.spyOn(clock, 'waitFor').mockImplementationOnce((picture) => cloud.session.signOut().then(() => picture));
  await kinds.views.create(tab, 'Mine');
  expect(await kinds.views.list(tab)).toEqual([]);
  // The signed-out user cannot see the saved view, so the viewport must not take its name.
  expect(tab.host.viewing.viewports.requireView().state.name).not.toBe('Mine');
  await signIn(tab.host, ADA);
  await tab.host.settle();
  expect(await kinds.views.list(tab)).toMatchObject([{ name: 'Mine', isMine: true }]);
});

test('a list is announced only if its own records have changed elsewhere', async () => {
  const [tab, other] = await openTabs(ADA, ADA, true);
  for (const { announcement } of Object.values(kinds)) other.take(announcement);
  await kinds.views.create(tab, 'Mine');
  await settleAll(tab.host, other.host);
  const announced = Object.entries(kinds).filter(([, { announcement }]) => other.take(announcement).length > 0);
  expect(announced.map(([name]) => name)).toEqual(['views']);
});

test('what shows a view that another tab deletes loses its name', async () => {
  const [tab, other] = await openTabs(ADA, ADA, true);
  await kinds.views.create(tab, 'Mine');
  await settleAll(tab.host, other.host);
  const [item] = await kinds.views.list(other);
  const view = other.host.viewing.viewports.requireView();
  other.host.viewing.viewports.applySavedView(item.id, view, false);
  expect(view.state.name).toBe('Mine');
  await kinds.views.delete(tab, item);
  await settleAll(tab.host, other.host);
  expect(view.state.name).toBe(view.scene.model.facts.name);
});

test('a section that another tab deletes no longer cuts the view, unless a saved view has brought it back', async () => {
  const { sections } = kinds;
  const [tab, other] = await openTabs(ADA, ADA, true);
  await sections.create(tab, 'Cut');
  await settleAll(tab.host, other.host);
  const [item] = await sections.list(other);
  const section = await other.host.sections.find(item.id);
  other.host.sections.show(section);
  await sections.delete(tab, item);
  await settleAll(tab.host, other.host);
  expect(other.host.sections.current).toBeNull();

  // Brought back as by a saved view, the section has to stay although its record is gone.
  other.host.sections.restore(section);
  // The new section makes news for the same list, which gives the other tab a reason to look for
  // its current section among the records again.
  await sections.create(tab, 'Another');
  await settleAll(tab.host, other.host);
  expect(other.host.sections.current).toBe(section);
});

test('groups belong to everybody, and those of another tab appear at once', async () => {
  const [ada, jonas] = await openTabs(ADA, JONAS, true);
  // Both tabs have the same model and store, so the id that one user gets is valid in the other's
  // request too.
  const { id: root } = await jonas.ask('UDG.Query.GetRootCustomGroupFolder', null);
  const group = { id: root, label: 'Pumps', type: 'manualUDG', className: 'CustomGroupFolder' } as const;
  const { id } = await ada.ask('UDG.Query.CreateCustomGroup', group);
  await settleAll(ada.host, jonas.host);
  // This tab has not loaded the records again, and nobody has shared the group; the news alone
  // brings it.
  expect(await jonas.ask('UDG.Query.GetCustomGroupInfo', { id })).toEqual({ label: 'Pumps' });
});
