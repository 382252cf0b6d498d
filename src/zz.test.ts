/*
 * Runs the app's scripts in a 1000 by 800 host and checks, through their global names, what
 * helpers, views and list classes return. Values are compared with soft expectations, so a
 * mismatch is reported and the test goes on to the next check. Steps within a test build on each
 * other: the root view keeps what was added, callbacks append to shared arrays, and settle lets
 * delayed work finish before its result is read.
 */
import { expect, test, vi } from 'vitest';
import { startApp } from '../test/startApp';

const host = startApp({ width: 1000, height: 800 });
const g = globalThis as any;
const fx = g.vantrel.pyxclientfx;
const ui = fx.ui;
const enums = ui.enums;
const PFX = g.PyxClientFx ?? fx.PyxClientFx;
const Y = g.YarrowUi;
/**
 * A function, not a constant, so that the container is looked up at the time of each use.
 */
const root = () => ui.UiContext.GetContext().GetDefaultViewContext().GetContainerView();
const is = (name: string, a: unknown, b: unknown) => expect.soft(a, name).toEqual(b);
const settle = (ms = 0) => host.settle(ms);
const add = (v: any) => root().AddView(v);
/**
 * The first place that has the name wins: the globals, then YarrowUi, Tessivane and the ui
 * namespace.
 */
const find = (n: string) => g[n] ?? Y[n] ?? g.Tessivane[n] ?? ui[n];
test('0.10', async () => {
  // Units step by 1024, so 1023 stays in bytes and 1536 gives 1.5 KB. The number is rounded to two
  // decimals without trailing zeros: 1234567 / 1048576 is about 1.177, shown as 1.18 MB. Zero and
  // undefined both give a question mark.
  is(
    'size',
    [0, undefined, 500, 1023, 1024, 1536, 1048576 * 2.5, 1073741824 * 3, 1234567].map((n) => Y.FileSizeString(n)),
    ['? MB', '? MB', '500 B', '1023 B', '1 KB', '1.5 KB', '2.5 MB', '3 GB', '1.18 MB'],
  );
  is('size0', Y.FileSizeString(1234567, 0), '1 MB');
  is(
    'icons',
    ['a.docx', 'a.PDF', 'a.png', 'a.mp4', 'a', '', null].map((n) => Y.GetIconForFile(n, 32)),
    'see',
  );
  is('icon size', [Y.GetIconForFile('a.pdf', 40), Y.GetIconForFile('a.pdf', 128), Y.GetIconForFile('a.pdf')], 'see');
  is('map', Y.ArrayToMapOfObjects([{ a: 'x', n: 1 }, { a: '', n: 2 }, { a: 'x', n: 3 }, { n: 4 }], 'a'), 'see');
  const done: any[] = [];
  const table: any = { LABEL_More: 'm', COMMON_True: 'x' };
  Y.LocalizeStrings('pyxClientControls_msg', table, (t: any) => done.push(t === table));
  await settle();
  is('loc', [done, table.COMMON_True], [[true], 'True']);
  // The strings are loaded by now, so the callback runs before the call returns: done grows to 2
  // without settling.
  Y.LocalizeStrings('pyxClientControls_msg', table, () => done.push('now'));
  is('loc again at once', done.length, 2);
  Y.GetLocalizedStrings('pyxClientControls_msg', ['COMMON_True'], (t: any) => done.push(t));
  await settle();
  is('gls', done[2], { COMMON_True: 'True' });
  const l = Y.HorizontalLineView(0xff);
  is('line', [l.GetHeight()], [1]);
  const i = Y.CreateResourceIconView('back.png', 0xff, 10, 12);
  is('icon', [i.GetWidth(), i.GetHeight()], [10, 12]);
  is(
    'scheme',
    [
      Y.LayoutScheme.current.SmallMargin,
      Y.LayoutScheme.current.MediumMargin,
      Y.LayoutScheme.current.DefaultFontSize,
      Y.LayoutScheme.current.MinFileColumnWidth,
      Y.ColorScheme.current === Y.ColorScheme.Light,
      Y.enums.ThumbnailTileMode.List,
    ],
    [8, 16, 16, 300, true, 1],
  );
  const lv = new Y.LoadingView();
  is('loading', [lv.GetWidth(), lv.GetHeight(), lv.m_visible, lv.label.GetText()], [200, 74, false, 'Loading...']);
  lv.PresentCentered();
  // Without an argument the view waits before it appears: it is still hidden after 499 ms and
  // visible after 501. The delay of 0 further down shows it without settling.
  lv.StartAnimating();
  await settle(499);
  is('hidden 499', lv.IsVisible(), false);
  await settle(2);
  is('shown', lv.IsVisible(), true);
  lv.StopAnimating();
  is('stopped', lv.IsVisible(), false);
  lv.StartAnimating(0);
  is('at once', lv.IsVisible(), true);
  // A second Dismiss has to do no harm; the root is empty afterwards.
  lv.Dismiss();
  lv.Dismiss();
  is('gone', root().GetViews().length, 0);
  is('nolabel', new Y.LoadingView({ message: null }).label, undefined);
  const pv = new Y.ProgressView(false, 'x');
  pv.SetProgress(50);
  pv.Dismiss();
  const c = add(new ui.ContainerView());
  c.SetDimensions(200, 100);
  const [a, b] = [new ui.View(), new ui.View()];
  a.SetHeight(20);
  // The four numbers are the left, top, right and bottom margins. The width is 200 - 5 - 7 = 188;
  // a keeps its height of 20, and b, which was given none, takes the rest: 100 - 6 - 20 - 8 = 66.
  c.FillV([a, b], 5, 6, 7, 8);
  await settle();
  is(
    'fillv',
    [a, b].map((v: any) => [
      v.GetLeftPosition() - c.GetLeftPosition(),
      v.GetTopPosition() - c.GetTopPosition(),
      v.GetWidth(),
      v.GetHeight(),
    ]),
    [
      [5, 6, 188, 20],
      [5, 26, 188, 66],
    ],
  );
  const v = new ui.View();
  v.SetDimensions(100, 50);
  // (1000 - 100) / 2 = 450 centres the view across, and 30 is its top. Presenting adds two views
  // to the root beside c, which makes 3, and Dismiss takes both away again.
  v.PresentCentered(null, 30, true, undefined, true);
  await settle();
  is('pc', [v.GetLeftPosition(), v.GetTopPosition(), root().GetViews().length], [450, 30, 3]);
  v.Dismiss();
  is('dismissed', root().GetViews().length, 1);
  const t = new Y.ThumbnailTile(false, 0);
  t.SetName('n');
  is('tile', [t.m_mode, t.GetInfoView().m_nameLabel.GetText()], [0, 'n']);
});
test('0.11 kit', async () => {
  const U = g.TessivaneUi;
  is('ids', [U.SampleProjectId, U.IsDesktop(), U.IsMobile()], ['00000000-0000-0000-0000-000000000000', false, true]);
  is(
    'file',
    [
      g.TessivaneUiUtils.RemoveFileProtocolPrefix('file:///a/b'),
      g.TessivaneUiUtils.RemoveFileProtocolPrefix('/a'),
      g.TessivaneUiUtils.GetIconForFile('a.pdf', 64),
    ],
    ['/a/b', '/a', 'document_pdf_64.png'],
  );
  const tb = new g.TessivaneToolbar('T', null, ['x'], true, 10);
  is('bar', tb.GetHeight(), 58);
  const content = new ui.View();
  content.SetDimensions(300, 200);
  // The dialog takes its width from the content and is 48 taller: 200 + 48 = 248.
  const d = new g.TessivaneToolbarDialog('t', content, null, null);
  is('dlg', [d.GetWidth(), d.GetHeight()], [300, 248]);
  const ob = new g.TessivaneOpenBackstageButton();
  is('ob', [ob.GetWidth(), ob.GetHeight()], [56, 48]);
  const pressed: any[] = [];
  const ib = new g.TessivaneIconButton(() => pressed.push(1), 'back.png', 'tip', 1, 2);
  is('ib', [ib.GetWidth(), ib.GetHeight()], [48, 48]);
  const bb = new g.TessivaneBasicTextButton(() => 0, null, 'L', 'T');
  is('bb', [bb.GetHeight(), bb.GetLabelView().GetText()], [44, 'L']);
  const bi = new g.TessivaneBasicIconButton(() => 0, 'back.png');
  is('bi', [bi.GetWidth(), bi.GetHeight()], [48, 48]);
  U.ClearAutomaticSingleSignOn();
  let s: any;
  PFX.AbstractUiState.GetValue('Tessivane.State.AutoSsoOrganization', 'd').Then((x: any) => {
    s = x;
  });
  await settle();
  is('sso', s, '');
  let m: any;
  PFX.Project?.RequestApplicationQuery?.('KelvraCache.Query.GetModelInfo', { srcPath: '/x' }).Then(
    (x: any) => {
      m = x;
    },
    (x: any) => {
      m = ['refused', x];
    },
  );
  await settle();
  is('raq', m, 'see');
  is('ana', [typeof find('Analytics').trackFeature, find('Analytics').log('x')], ['function', undefined]);
});
test('0.22', async () => {
  const G = find('YarrowUiGridListView');
  const l = new G('id', 1, [0, 0, 0, 0]);
  is('mode', l.GetMode(), 1);
  is('none', l.GetItem(0) ?? null, null);
  // Replaced before ShowItems, so that the list finds its data here. One item has no name, so code
  // that reads names has to bear undefined.
  l.FetchItems = () => {
    l.SetItems([{ name: 'b', x: 1 }, { name: 'A' }, { x: 2 }, { name: 'c' }]);
    l.UpdateFilteredItems();
  };
  l.CreateItemView = () => new ui.TextView();
  l.ConfigureItemView = (v: any, p: number) => v.SetText(l.GetItem(p)?.name);
  l.FitInView(root());
  l.ShowItems();
  await settle();
  is(
    'order',
    [0, 1, 2, 3].map((i) => l.GetItem(i)?.name),
    'see',
  );
  // The search ignores case, as B finds b, and passes over the item without a name.
  l.SetSearchText('B');
  is('filtered', [l.GetItem(0)?.name, l.GetItem(1) ?? null], ['b', null]);
  // With true as the second argument the new text is not applied yet, so b stays first until
  // UpdateFilteredItems runs.
  l.SetSearchText('c', true);
  is('no update', l.GetItem(0)?.name, 'b');
  l.UpdateFilteredItems();
  is('updated', l.GetItem(0)?.name, 'c');
  const H = new g.PyxClientFxUiHorizontalPicker();
  const pk: any[] = [];
  H.OnChoicePicked = (i: any) => pk.push(i);
  H.Configure({ width: 200, height: 30 });
  H.SetTitles(['a', 'b']);
  is('hp', [H.ShouldCheckForClipping(), H.KeepSymmetric(), pk], [false, true, []]);
  const S = new (find('YarrowUiSearchBox'))();
  const ev: any[] = [];
  S.OnSearchValueChange = (...a: any[]) => ev.push(a);
  add(S);
  S.SetWidth(300);
  is('sb', S.GetHeight(), 48);
  S.SetSearchValue('q');
  is('reported at once', ev.length, 1);
  is('args', ev[0], ['q', false, false, true]);
  is('sortby', find('ProjectPickerSortBy') ?? Y.enums.ProjectPickerSortBy, {
    Name: 0,
    CreationDate: 1,
    ExpirationDate: 2,
    Size: 3,
    Unsorted: 4,
  });
});
