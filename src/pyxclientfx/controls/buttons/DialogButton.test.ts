/*
 * Checks how DialogButton and ActionButton translate button states into colours, cursors, tooltips
 * and opacity. States are mostly added directly with _AddState, without pointer input, and the
 * resulting look is read back from the views. Expected values come from the current colour and
 * layout schemes, so a change of theme values does not break these tests. Only the label placement
 * case needs a button in the window and a layout run.
 */
import { beforeEach, expect, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { ButtonState, Cursor, HorizontalAlignment } from '../../core/enums';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ActionButton } from './ActionButton';
import { DialogButton } from './DialogButton';

const app = startWidgets();
const colors = ColorScheme.Current;
const { Normal, Active, Focused, MouseOver, Pressed, Disabled } = ButtonState;

beforeEach(() => rootView().RemoveAllViews());

// Pressed and active share one background, and disabled is the one state with its own text colour.
test.each([
  ['normal', Normal, colors.DialogButtonBackground, colors.DialogButtonText],
  ['hovered', MouseOver, colors.DialogButtonHover, colors.DialogButtonText],
  ['pressed', Pressed, colors.DialogButtonPressed, colors.DialogButtonText],
  ['active', Active, colors.DialogButtonPressed, colors.DialogButtonText],
  ['disabled', Disabled, colors.DialogButtonDisabled, colors.DialogButtonDisabledText],
])('a dialog button shows by its colours that it is %s', (_name, state, background, text) => {
  const button = new DialogButton();
  // The state comes before the label on purpose: the label does not exist yet when the state is
  // styled, so SetButtonLabel must apply the style again to colour it.
  button._AddState(state);
  button.SetButtonLabel('OK');
  expect([button.GetBackgroundColor(), button.GetLabelView()!.GetTextColor()]).toEqual([background, text]);
  // A disabled dialog button is shown by colours alone and keeps full opacity, unlike the action
  // button below, which fades to 0.4.
  expect([button.GetCursor(), button.m_opacity]).toEqual([state === Disabled ? Cursor.Default : Cursor.Pointer, 1]);
  // Focus is added on top of the tested state and must leave its background alone.
  button._AddState(Focused);
  expect(button.GetBackgroundColor()).toBe(background);
});

test('a dialog button has separate tooltips for enabled and disabled', () => {
  const button = new DialogButton();
  // A new tooltip takes effect at the next state change, so the helper switches the button off and
  // on and reads the tooltip after each step.
  const tooltips = () => {
    button.SetEnabled(false);
    const disabled = button.m_tooltip;
    button.SetEnabled(true);
    return [button.m_tooltip, disabled];
  };
  button.SetButtonToolTip('Delete');
  expect(tooltips()).toEqual(['Delete', 'Delete']);
  // Only the disabled text is replaced; the enabled tooltip keeps 'Delete' from the call before.
  button.SetButtonToolTip('', 'Nothing is selected');
  expect(tooltips()).toEqual(['Delete', 'Nothing is selected']);
});

test('the label of a dialog button is centred, or placed beside the icon', () => {
  const button = rootView().AddView(new DialogButton())!;
  button.SetDimensions(100, 40);
  button.SetButtonLabel('OK');
  expect(button.GetLabelView()!.GetTextAlignment()).toBe(HorizontalAlignment.Center);
  // The name has no dot, so it becomes 'ok.png'. No colour is given, so the icon takes the colour
  // of the dialog button's text.
  button.SetIconButton('ok', 16);
  app.run();
  expect([button.GetIconView()!.GetPathObject()!.GetPath(), button.GetIconView()!.GetColor()]).toEqual([
    'ok.png',
    colors.DialogButtonText,
  ]);
  expect(button.GetLabelView()!.GetLeftPosition()).toBe(28);
  // A name that contains a dot is used unchanged.
  button.SetIconButton('ok.svg');
  expect(button.GetIconView()!.GetPathObject()!.GetPath()).toBe('ok.svg');
});

// The middle column holds the optional colour arguments: with none the scheme decides, one serves
// every state, and a second one is used for hovered, pressed and active.
test.each([
  ['the toolbar colours', [], colors.ActionButtonNormalStateIconColor, colors.ActionButtonActiveStateIconColor],
  ['one colour for all states', [0x111111ff], 0x111111ff, 0x111111ff],
  ['two colours', [0x111111ff, 0x222222ff], 0x111111ff, 0x222222ff],
])('the icon of an action button follows the state, with %s', (_name, given, normal, active) => {
  const button = new ActionButton(null, 'ok.png', null, ...given);
  const icon = button.GetIconView()!;
  const shown = [Normal, MouseOver, Pressed, Active].map((state) => {
    button._AddState(state);
    const color = icon.GetColor();
    // Each state is removed again so that the next one is measured alone.
    button._RemoveState(state);
    return color;
  });
  expect(shown).toEqual([normal, active, active, active]);
  button.SetEnabled(false);
  // Disabled has no icon colour of its own: the normal colour returns and the lower opacity marks
  // the state.
  expect([icon.GetColor(), button.m_opacity]).toEqual([normal, 0.4]);
  expect([button.GetWidth(), icon.GetHeight()]).toEqual([
    LayoutScheme.Current.ActionButtonSize,
    LayoutScheme.Current.ActionButtonIconSize,
  ]);
});
