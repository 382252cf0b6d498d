/*
 * Tests the kit's property picker, static list and picture rows, and the library's section list,
 * on a simulated host. Most tests show a view, drive it through the host's input or its own
 * methods, and let the host run before they read the result. All tests share the one host that is
 * started below.
 */
import { expect, test, vi } from 'vitest';
import { frameOf } from '../../../../test/screen';
import { show, startKit } from '../../../../test/startKit';
import { SectionListView } from '../../../pyxclientfx/lists/SectionListView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { ListItemSubtitleView } from './ListItemSubtitleView';
import { ListItemView } from './ListItemView';
import { PropertyPicker } from './PropertyPicker';
import { StaticSectionListView } from './StaticSectionListView';

const host = startKit();

const labelled = (...labels: string[]) => labels.map((DisplayLabel) => ({ DisplayLabel }));

function showPicker() {
  const picker = show(new PropertyPicker());
  picker.SetProperties(labelled('Area', 'Name', 'Volume'));
  host.run();
  return picker;
}

test('the property picker is busy until it gets properties, even an empty list', () => {
  const picker = show(new PropertyPicker(true));
  expect([picker.loadingView.IsVisible(), picker.dropDown!.IsVisible()]).toEqual([true, false]);
  picker.SetProperties([]);
  expect([picker.loadingView.IsVisible(), picker.dropDown!.IsVisible()]).toEqual([false, true]);
});

test('typing filters without regard to case, and Enter then activates the selected property', async () => {
  const picker = showPicker();
  picker.OnPropertyActivated = vi.fn();
  picker.searchBox.m_box.SetFocus();
  host.run();
  // Of the three labels only "Name" contains these letters, so the filter alone must move the
  // selection there, without a tap.
  host.type(picker.searchBox.m_box, 'AME');
  await host.settle(1000);
  expect(picker.SelectedProperty()).toEqual({ DisplayLabel: 'Name' });
  expect(picker.OnPropertyActivated).not.toHaveBeenCalled();
  // The line break stands for Enter. Until now the property was only selected, which must not
  // count as activating it.
  host.type(picker.searchBox.m_box, '\n');
  expect(picker.OnPropertyActivated).toHaveBeenCalledOnce();
});

test('a row can be selected again after a filter has dropped the selection', () => {
  const picker = showPicker();
  // Runs the host first, so that the rows of the latest filter exist, and then taps the third row,
  // which is "Volume" while nothing is filtered out.
  const selectedAfterTap = () => {
    host.run();
    host.input.tap(picker.listView.GetItemView(2)!);
    return picker.SelectedProperty()?.DisplayLabel;
  };
  expect(selectedAfterTap()).toBe('Volume');
  // "Volume" does not match, so the selection is dropped. After a filter without matches, the call
  // with `true` must end with the first property selected.
  picker.OnSearch('name');
  expect(picker.SelectedProperty()).toBeUndefined();
  picker.OnSearch('nothing');
  picker.OnSearch('', true);
  expect(picker.SelectedProperty()?.DisplayLabel).toBe('Area');
  // This is the same row index as in the first tap, and it must still count as a new selection.
  expect(selectedAfterTap()).toBe('Volume');
});

test('a swipe selects no property, also where all of them fit', () => {
  const picker = showPicker();
  const selected = picker.SelectedProperty();
  host.input.drag(picker.listView.GetItemView(2)!, 0, -20);
  expect(picker.SelectedProperty()).toBe(selected);
});

test('choosing a class shows its label and its properties', () => {
  const picker = show(new PropertyPicker(true));
  // Each class has a single property named after it, so "Of C" proves that the properties followed
  // the class.
  const classes = [...'ABCDEFGH'].map((name) => ({ DisplayLabel: name, Properties: labelled(`Of ${name}`) }));
  picker.SetClasses(classes);
  expect(picker.SelectedClass()).toBe(classes[0]);

  picker.dropDown!.SelectOption(2);
  expect(picker.SelectedClass()).toBe(classes[2]);
  expect([picker.dropDown!.m_textInput.GetText(), picker.SelectedProperty()?.DisplayLabel]).toEqual(['C', 'Of C']);
});

test('the static list stacks the rows of all sections, and changes only on Update', () => {
  const list = show(new StaticSectionListView());
  const filled: string[] = [];
  list.CreateItemView = () => new ContainerView();
  list.ConfigureItemView = (_row, index, section) => filled.push(`${index}/${section}`);
  list.SetRowHeight(50);
  list.SetSectionCount(3);
  list.SetItemCount(2, 0);
  // Section 1 never gets a count and is treated as empty, so the rows come from sections 0 and 2
  // only.
  list.SetItemCount(1, 2);
  expect(list.GetViews()).toEqual([]);

  list.Update();
  expect(filled).toEqual(['0/0', '1/0', '0/2']);
  // The repeated call must replace the three rows. If it added to them, six frames would be found.
  list.Update();
  expect(list.GetViews().map(frameOf)).toEqual([0, 50, 100].map((top) => [0, top, 400, 50]));
});

test('a cleared section list no longer calls its owner', () => {
  const list = show(new SectionListView());
  const configure = vi.fn();
  list.ConfigureItemView = configure;
  list.Clear();
  list.SetSectionCount(1);
  list.SetItemCount(2, 0);
  host.run();
  expect(configure).not.toHaveBeenCalled();
});

test('rows make room for their pictures', () => {
  // The picture is centred in the row, (44 - 32) / 2 = 6 from the top, and the label starts 10
  // after it, at 10 + 32 + 10 = 52.
  const row = show(new ListItemView(ListItemView.imageViewType), 400, 44);
  expect(frameOf(row.image!)).toEqual([10, 6, 32, 32]);
  expect(frameOf(row.label)).toEqual([52, 8, 346, 28]);

  const subtitled = show(new ListItemSubtitleView());
  // Texts end at 360 beside an icon and at 392 without one. The first check reads the title, the
  // second the detail line.
  subtitled.SetAccessoryIcon('cancel.png');
  expect(subtitled.label.GetRightPosition()).toBe(360);
  subtitled.SetAccessoryIcon();
  expect(subtitled.detailLabel.GetRightPosition()).toBe(392);
});
