/*
 * Tests how themes choose a configuration or an inner theme, and how settings reach views and
 * labels. Target lookup is checked directly on theme objects, while other tests add a theme to a
 * real view and read the resulting fields. The widget host is started once for the file, and its
 * log is emptied before each test so that error counts start at zero.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { startWidgets } from '../../../../../test/startWidgets';
import { Button } from '../../../controls/buttons/Button';
import { ButtonState, ThemeEvents } from '../../../core/enums';
import { TextView } from '../../../text/TextView';
import { ContainerView } from '../../../views/ContainerView';
import { View } from '../../../views/View';
import { ColorScheme } from '../../ColorScheme';
import { Theme } from '../Theme';
import { CompositeConfigurableTheme } from './CompositeConfigurableTheme';
import { ConfigurableButtonTheme } from './ConfigurableButtonTheme';
import { ConfigurableTheme } from './ConfigurableTheme';
import { VaStdButtonTheme } from './VaStdButtonTheme';

const host = startWidgets();

beforeEach(() => {
  // Empties the existing array in place, so host.log remains the same object.
  host.log.length = 0;
});

describe('ConfigurableTheme', () => {
  it('uses the last configuration that targets an event, and the default one for other events', () => {
    // The first entry claims 0 and '4', then the second takes over 0, so the first is left with
    // '4'. A number and its string form are the same key. The null in the third entry's list makes
    // it the default. Target 0 also shows that a falsy event number is not mistaken for a missing
    // target.
    const [first, second, fallback] = [{ Target: [0, '4'] }, { Target: 0 }, { Target: [2, null] }];
    // The null entry in the list must be skipped without an error.
    const theme = new ConfigurableTheme([first, null, second, fallback]);
    const targets = [
      ThemeEvents.OnCreated,
      ThemeEvents.OnPointerDown,
      ThemeEvents.OnSetParent,
      ThemeEvents.OnViewAdded,
    ];
    expect(targets.map((target) => theme.GetConfigurationForTarget(target))).toEqual([
      second,
      first,
      fallback,
      fallback,
    ]);
    // With no configurations there is no default to fall back on either, so the result is null.
    expect(new ConfigurableTheme().GetConfigurationForTarget('Enabled')).toBeNull();
  });

  it('calls only public methods of the view', () => {
    const view = new View();
    // The spies must be in place before AddTheme, because adding the theme is what applies the
    // settings.
    const destroy = vi.spyOn(view, '_OnDestroy');
    const insets = vi.spyOn(view, 'SetDimensions');
    // The first three names must be ignored: one starts with an underscore, one exists on every
    // object, and one is not a method of the view. The list [20, 30] becomes two arguments, while
    // 0.5 is passed as a single one.
    const settings = { _OnDestroy: 1, constructor: 1, NoSuchOperation: 1, SetDimensions: [20, 30], SetOpacity: 0.5 };
    view.AddTheme(new ConfigurableTheme(settings));
    expect(destroy).not.toHaveBeenCalled();
    expect(insets).toHaveBeenCalledWith(20, 30);
    expect(view.m_opacity).toBe(0.5);
  });
});

describe('button themes', () => {
  const targets = ['Enabled', 'Disabled', 'Hovered', 'Active', 'Pressed'];
  // Each target has its own configuration and none is the default, so a wrong choice can't be
  // hidden by the fallback.
  const configurations = targets.map((Target) => ({ Target }));
  const { OnCreated, OnPointerDown, OnPointerUp, OnPointerEnter, OnPointerLeave, OnPointerCancel, OnThemeReapply } =
    ThemeEvents;

  // The expected names follow the order of the events array in the test body: created, down, up,
  // enter, leave, cancel. For ConfigurableButtonTheme the two states differ only in the third
  // place, where a release gives 'Active' normally and 'Hovered' with the pointer over the button.
  it.each([
    [ConfigurableButtonTheme, ButtonState.Normal, ['Enabled', 'Pressed', 'Active', 'Hovered', 'Active', 'Active']],
    [ConfigurableButtonTheme, ButtonState.MouseOver, ['Enabled', 'Pressed', 'Hovered', 'Hovered', 'Active', 'Active']],
    [VaStdButtonTheme, ButtonState.Normal, ['Enabled', 'Hovered', 'Active', 'Hovered', 'Active', 'Active']],
    [VaStdButtonTheme, ButtonState.MouseOver, ['Enabled', 'Active', 'Hovered', 'Hovered', 'Active', 'Active']],
    [VaStdButtonTheme, ButtonState.Disabled, ['Disabled', undefined, undefined, undefined, undefined, undefined]],
  ])('%o chooses the configuration by event and state %i', (ButtonTheme, state, expected) => {
    const theme = new ButtonTheme(configurations);
    const button = new Button();
    button.m_state = state;
    const events = [OnCreated, OnPointerDown, OnPointerUp, OnPointerEnter, OnPointerLeave, OnPointerCancel];
    // A null configuration shows up as undefined here, which is what the row for the disabled
    // state expects for its pointer events.
    expect(events.map((event) => theme.GetConfiguration(button, event)?.Target)).toEqual(expected);
    expect(theme.GetConfiguration(new View(), OnThemeReapply)).toBeNull();
  });

  it('style the label, and create a missing one only for padding', () => {
    const theme = new ConfigurableButtonTheme({ SetTextSize: 20 });
    const button = new Button();
    button.AddTheme(theme);
    // The size setting alone has found no label and must not have created one.
    expect(button.GetLabelView()).toBeFalsy();
    // Padding comes first on purpose: it creates the label that the size setting then needs.
    theme.ApplyConfiguration(button, { SetTextPadding: [1, 2, 3, 4], SetTextSize: 20 });
    expect(button.GetLabelView()?.GetTextSize()).toBe(20);
  });

  it('react to pointer events', () => {
    const button = new Button();
    // The second configuration has no target, so it is the default and also serves 'Enabled',
    // 'Hovered' and 'Active'. The radius therefore starts at 2, becomes 9 while pressed and
    // returns to 2 on release.
    button.AddTheme(new ConfigurableButtonTheme([{ Target: 'Pressed', SetCornerRadius: 9 }, { SetCornerRadius: 2 }]));
    expect(button.m_cornerRadius).toBe(2);
    button._OnPointerDown(1, 1, 1, false, true);
    expect(button.m_cornerRadius).toBe(9);
    button._OnPointerUp(1, 1, 1, false, true);
    expect(button.m_cornerRadius).toBe(2);
  });
});

describe('composite themes', () => {
  it('give a view the theme of its nearest mapped class, the last one if there are several', () => {
    const [forViews, forContainers, last] = [new Theme(), new Theme(), new Theme()];
    const theme = new CompositeConfigurableTheme([
      [View, forViews],
      [ContainerView, forContainers],
      [ContainerView, last],
    ]);
    // TextView has no entry of its own and doesn't reach ContainerView in its class chain, so it
    // gets the theme for View. Only one theme matches there, so nothing is logged.
    expect(theme.GetInnerTheme(new TextView())).toBe(forViews);
    expect(host.log.filter(({ level }) => level === 'error')).toHaveLength(0);
    const button = new Button();
    expect(theme.GetInnerTheme(button)).toBe(last);
    // The repeated lookup must come from the stored result. A second walk would log the duplicate
    // again and make the error count below 2.
    expect(theme.GetInnerTheme(button)).toBe(last);
    expect(host.log.filter(({ level }) => level === 'error')).toHaveLength(1);

    theme.OnDestroyed(button);
    expect(theme.m_viewIdToThemeMap.has(button.GetId())).toBe(false);
  });

  it('implement the standard themes', () => {
    const [light, dark] = [Theme.VantrelStandardLight(), Theme.VantrelStandardDark()];
    // Asking again must return the same theme object, not a new one.
    expect(Theme.VantrelStandardLight()).toBe(light);
    const [text, button] = [new TextView(), new Button()];
    text.AddTheme(light);
    button.AddTheme(light);
    expect(text.m_textColor).toBe(ColorScheme.Light.ForegroundColor);
    expect(button.m_backgroundColor).toBe(ColorScheme.Current.BasicTextButtonBackground);
    button._OnPointerEnter(1, 1, 1, false, false);
    expect(button.m_backgroundColor).toBe(ColorScheme.Current.BasicTextButtonHover);
    // The dark theme is added without removing the light one first, and its text colour must win.
    text.AddTheme(dark);
    expect(text.m_textColor).toBe(ColorScheme.Dark.ForegroundColor);
  });
});
