/*
 * Exercises the presentation client against a scripted host: how it reads descriptors, what its
 * requests contain, how it resolves image ids and colours, and how a setting is sent. The tests
 * share one host and the one manager that `GetManager` keeps. A handler given to `host.onWork`
 * supplies the reply for a message type. A request is already in `host.sent` when the call
 * returns, but its reply takes effect only after `host.settle()`, so a test checks the request
 * first and the result later.
 */
import { describe, expect, it, vi } from 'vitest';
import { startFramework } from '../../../test/startFramework';
import { ResourcePath } from '../images/paths/ResourcePath';
import type { DescriptorJson, FieldJson } from './contentModel/contentJson';
import { CreateContentDescriptor } from './contentModel/readContent';
import { QxInstanceKey } from './keys/QxInstanceKey';
import { PresentationMessages } from './messages';
import { StyleHelper } from './nodes/StyleHelper';
import { PresentationManager } from './PresentationManager';
import { RulesDrivenPresentationMessages } from './rules/messages';
import { RulesDrivenPresentationManager } from './rules/RulesDrivenPresentationManager';

const host = startFramework();
const manager = PresentationManager.GetManager();
const lastSent = () => host.sent.at(-1)?.data;

describe('content', () => {
  const SelectionInfo = { ConnectionId: '', Source: 'Tree', IsSubSelection: false };
  // `more` is spread last, so it can replace any default, even `Category`. The categories share
  // the name "main", but each label names its own field, which shows whose category object was
  // kept.
  const field = (Name: string, more?: object): FieldJson => ({
    Category: { Name: 'main', DisplayLabel: `Category of ${Name}`, Priority: 1, Expand: true },
    ...{ Name, DisplayLabel: Name.toUpperCase(), Type: 'string', IsReadOnly: true, Priority: 0, ...more },
  });
  const property = {
    Primitive: { ClassId: 1, ClassName: 'Pump', Name: 'a', Type: 'string' },
    RelatedClassPath: [{ RelationshipName: 'Feeds', IsForwardRelationship: true }],
  };
  // Index 2 makes c the sorting field. There is no sort direction, so it is read as undefined.
  const json: DescriptorJson = {
    PreferredDisplayType: 'Grid',
    Fields: [field('a', { Properties: [property] }), field('b'), field('c')],
    SortingFieldIndex: 2,
    ContentFlags: 2,
  };

  it('reads a descriptor, whose fields share their categories', () => {
    const { Fields, SortingField, SortDirection } = CreateContentDescriptor(json);
    expect([SortingField, SortDirection]).toEqual([Fields[2], undefined]);
    // Categories are merged by name and the first one wins, so b carries the label "Category of
    // a".
    expect(Fields[1].Category).toBe(Fields[0].Category);
    expect([Fields[1].Category.Label, Fields[1].Label, Fields[1].Properties]).toEqual(['Category of a', 'B', []]);
    const [{ RootProperty, Property, RelatedClassPath }] = Fields[0].Properties;
    expect([RootProperty, Property.ClassName, RelatedClassPath[0].RelationshipName]).toEqual([null, 'Pump', 'Feeds']);
    // There are three fields, so index 3 is just past the end and gives no sorting field instead
    // of an error.
    expect(CreateContentDescriptor({ ...json, SortingFieldIndex: 3 }).SortingField).toBeNull();
  });

  it('sends hidden fields by their received positions, and the sorting field by its shown position', async () => {
    const item = { ClassName: 'Pump', Key: new QxInstanceKey(1, '2'), Values: { a: 1 }, DisplayValues: { a: '1' } };
    host.onWork(PresentationMessages.GetContent, () => ({ Descriptor: json, ContentSet: [item] }));
    host.onWork(PresentationMessages.GetContentSetSize, () => 1);
    const descriptor = CreateContentDescriptor(json);
    // Removing b hides it. It was received at position 1, hence `HiddenFieldIndexes` [1], while c
    // moves from position 2 to 1, hence `SortingFieldIndex` 1.
    descriptor.Fields.splice(1, 1);
    manager.GetContentSetSize(descriptor, SelectionInfo);
    const Descriptor = { PreferredDisplayType: 'Grid', HiddenFieldIndexes: [1], SortingFieldIndex: 1, ContentFlags: 2 };
    // The strict comparison also fails on keys that hold undefined, so options, sort direction and
    // filter must be absent from the data sent.
    expect(lastSent()).toStrictEqual({ ConnectionId: '', Descriptor, SelectionInfo, PageOptions: null });
    const request = manager.GetContent(descriptor, SelectionInfo);
    await host.settle();
    const content = await request;
    expect(content.ContentSet[0].DisplayValues).toEqual({ a: '1' });
    // The reply brings field objects of its own. Its field a has the same name as the first field
    // here but is not found, so a name is not enough for the lookup.
    expect(descriptor.GetFieldIndex(content.Descriptor.Fields[0])).toBe(-1);
  });

  it('rejects a reply that lacks a required member', async () => {
    host.onWork(PresentationMessages.GetContentDescriptor, () => ({
      ...json,
      Fields: [field('a', { Category: null })],
    }));
    // `Catch` turns the rejection into a value, so awaiting it below yields the error instead of
    // throwing.
    const failure = manager.GetContentDescriptor('Grid', SelectionInfo).Catch((reason) => reason);
    await host.settle();
    expect(await failure).toBeInstanceOf(TypeError);
  });

  it('sends a value change without options', async () => {
    host.onWork(PresentationMessages.SaveValueChange, () => true);
    const key = new QxInstanceKey('1', '2');
    // The new value 0 must survive although it is falsy, and the rule set passed as an option must
    // not reach the message.
    manager.SaveValueChange({ Value: 1 }, { key }, 0, { RulesetId: 'Items' });
    expect(lastSent()).toEqual({ ConnectionId: '', InstanceKey: key, PropertyRecord: { Value: 1 }, NewValue: 0 });
    // Lets the reply arrive within this test, so that it cannot disturb the next one.
    await host.settle();
  });
});

describe('images', () => {
  // An empty literal name or class name is accepted, but the separators are required and must be
  // in order: the colon comes before the "--". The scheme is case-sensitive.
  it.each([
    ['QxLiteralImage://', 'qxinstance'],
    ['QxInstanceImage://S:C', 'qxinstance'],
    ['QxClassImage://S:', 'qxclass'],
    ['QxRelationshipClassImage://S:C', 'qxrelationshipclass'],
    ['QxPropertyImage://S:C--P', 'qxproperty'],
    ['QxClassImage://C', null],
    ['QxPropertyImage://S:C', null],
    ['QxPropertyImage://C--S:P', null],
    ['qxliteralimage://A', null],
    ['', null],
  ])('resolves "%s"', (id, name) => {
    expect(manager.GetImagePath(id)?.GetPath() ?? null).toBe(name && `pyxclientfx__presentation__${name}_24.png`);
  });

  it('asks the newest provider first, and passes on what it does not know', () => {
    const path = new ResourcePath('own.png');
    const provider = {
      GetLiteralImagePath: (name: string) => (name === 'own' ? path : null),
      GetQxInstanceImagePath: () => null,
      GetQxClassImagePath: () => null,
      GetQxRelationshipClassImagePath: () => null,
      GetQxPropertyImagePath: vi.fn(() => null),
    };
    manager.RegisterImageProvider(provider);
    expect(manager.GetImagePath('QxLiteralImage://own')).toBe(path);
    // The new provider returns null here, so the default provider still supplies an icon.
    expect(manager.GetImagePath('QxPropertyImage://S:C:D--P--Q')).not.toBeNull();
    // Only the first colon and the first "--" separate: "S:C:D--P--Q" gives "S", "C:D" and "P--Q".
    expect(provider.GetQxPropertyImagePath).toHaveBeenCalledWith('S', 'C:D', 'P--Q');
    // The manager is shared, so a provider left registered would go on answering in later tests.
    manager.UnregisterImageProvider(provider);
    expect(manager.GetImagePath('QxLiteralImage://own')).not.toBe(path);
  });
});

// The result holds red, green, blue and alpha from the highest byte to the lowest, so 30, 144, 255
// becomes 0x1e90ffff. A missing blue counts as 0: "RGB(10,20)" gives 0x0a1400ff. Colour names are
// case-sensitive, and "constructor" must not be found among the members that every object
// inherits.
it.each([
  ['#1E90ff', 0x1e90ffff],
  [' rgb( 30 , 144 , 255 ) ', 0x1e90ffff],
  ['DodgerBlue', 0x1e90ffff],
  ['#F0F8FF', 0xf0f8ffff],
  ['AliceBlue', 0xf0f8ffff],
  ['DarkSeaGreen', 0x8fbc8bff],
  ['Transparent', 0xffffff00],
  ['#-12345', 0x000000ff],
  ['RGB(10,20)', 0x0a1400ff],
  ['dodgerblue', null],
  ['#FFF', null],
  ['RGBA(1,2,3,4)', null],
  ['constructor', null],
])('reads the colour "%s"', (text, color) => {
  expect(StyleHelper.GetColor(text)).toBe(color);
});

it('sends a setting that is false, and logs a refusal', async () => {
  host.onWork(RulesDrivenPresentationMessages.SetUserSettingValue, () => {
    throw 'busy';
  });
  // The call hands no failure back to this test. The refusal shows up only in the log, once the
  // host has settled.
  RulesDrivenPresentationManager.GetUserSettings('Schemas').SetSettingBoolValue('Centered', false);
  expect(lastSent()).toEqual({ ConnectionId: '', RulesetId: 'Schemas', SettingId: 'Centered', Type: 2, Value: false });
  await host.settle();
  expect(host.log.at(-1)?.message).toContain('SetUserSettingValue failed');
});
