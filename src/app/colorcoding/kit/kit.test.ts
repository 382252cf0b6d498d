/*
 * Checks what the kit's icon button and property picker change about the app's versions, against a
 * started kit whose pending work `host.run` carries out.
 */
import { expect, test } from 'vitest';
import { startKit } from '../../../../test/startKit';
import { IconButton } from './IconButton';
import { PropertyPicker } from './PropertyPicker';

const host = startKit();
const entries = (...labels: string[]) => labels.map((DisplayLabel) => ({ DisplayLabel }));

test('an icon button has the larger icon, unless it is built bare', () => {
  expect(new IconButton(null, 'add.png').GetIconView()?.GetWidth()).toBe(25);
  expect(new IconButton(null).IsWidthFixed()).toBe(false);
});

test('the picker is busy until it lists a property, and keeps its position for another class', () => {
  const picker = new PropertyPicker(true);
  const classes = [[], entries('a', 'b', 'c'), entries('d'), entries('e', 'f', 'g')];
  picker.SetClasses(classes.map((Properties, index) => ({ DisplayLabel: `${index}`, Properties })));
  host.run();
  // The first class has no properties, so there is nothing yet to end the busy state.
  expect(picker.loadingView.m_visible).toBe(true);
  picker.OnClassSelected(1);
  expect(picker.loadingView.m_visible).toBe(false);
  picker.SelectProperty(2);
  picker.OnClassSelected(2);
  // Position 2 was "c". The class with "d" alone has no such position, yet the picker remembers
  // it, and the next class yields "g".
  expect(picker.SelectedProperty()).toBeUndefined();
  picker.OnClassSelected(3);
  expect(picker.SelectedProperty()?.DisplayLabel).toBe('g');
});
